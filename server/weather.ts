import { Hono } from 'hono'

/** Stands for an outside weather map: the position that it was asked for, under some rain. */
export const weather = new Hono().get('/', c => {
  const [latitude, longitude] = (c.req.query('p') ?? '').split(';').map(Number)
  return c.html(`<!doctype html><html lang="fa" dir="rtl"><meta charset="utf-8"><title>نقشه هوا</title>
<meta name="viewport" content="width=device-width">
<style>
  body { display: grid; place-content: center; block-size: 100vh; margin: 0; color: #fff; text-align: center;
    font: 1.25rem sans-serif; background: radial-gradient(circle at 60% 40%, #2b97dc, #0b4f86 60%, #04182c) }
  a { color: inherit }
</style>
<h1>بارش سه ساعت آینده</h1>
<p dir="ltr">${latitude || 0}, ${longitude || 0}</p>
<a href="?p=35.7;51.4;6">تهران</a></html>`)
})
