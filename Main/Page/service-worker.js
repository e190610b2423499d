// Keeps one whole version of the game, and starts it without a network. `version` and `files` stand above.
//
// 1. A version is used once all of its files are here. Until then the one before stays.
// 2. The game's files have their content's hash in their names, so a page never gets those of another version.

const scope = self.registration.scope;
// Other games may live on the same host.
const cacheName = `${scope} ${version}`;

async function takeVersion() {
  const cache = await caches.open(cacheName);
  await Promise.all(files.map(async name => {
    // What has not changed is here already.
    const kept = await caches.match(name);
    await cache.put(name, kept ?? await download(name, 'default'));
  }));
  // While a host is being changed, it may still have the old page.
  const page = await download('./', 'reload');
  const text = await page.text();
  if (!text.includes(version)) throw new Error('The host has another version of the page');
  // Browsers open no page from an answer to which the host has led by way of another address.
  await cache.put('./', new Response(text, {headers: page.headers}));
  await self.skipWaiting();
}

async function download(name, cache) {
  const response = await fetch(name, {cache});
  if (!response.ok) throw new Error(`The host lacks ${name}`);
  return response;
}

async function removeOldVersions() {
  const names = await caches.keys();
  await Promise.all(names.filter(name => name !== cacheName && name.startsWith(`${scope} `))
                         .map(name => caches.delete(name)));
}

async function answer(request) {
  const cache = await caches.open(cacheName);
  const name = request.url.replace(/\/index\.html(?=$|\?)/, '/');
  return await cache.match(name, {ignoreSearch: true}) ?? fetch(request);
}

self.addEventListener('install', event => event.waitUntil(takeVersion()));
self.addEventListener('activate', event => event.waitUntil(removeOldVersions()));
self.addEventListener('fetch', event => {
  // A request may ask to go past all caches.
  if (event.request.method === 'GET' && event.request.cache !== 'reload') event.respondWith(answer(event.request));
});
