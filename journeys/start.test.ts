/*
 * Opens the root address as a visitor and follows the start text to the login address.
 */
import { expect, test } from './fixtures'

test('a newcomer meets the landing screen and is asked to sign in', async ({ page }) => {
  await page.goto('/')
  await expect(
    page.getByRole('heading', { name: 'سامانه یکپارچه مدیریت داده و اطلاعات منابع آب' }),
  ).toBeVisible()
  await page.getByText('شروع').click()

  await expect(page).toHaveURL('/login')
})
