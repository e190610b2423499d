// The game's files lie in memory. Here the browser's IndexedDB keeps those of the player, so that the next start
// finds them as they were at one moment, whatever ended the page.
//
// 1. One transaction writes all that has changed in all files since the last one, in blocks.
// 2. Only the page that was opened last writes. The pages are numbered, and each transaction begins by taking the
// number after its own: that fails, and all else with it, once a later page has it.
// 3. A transaction waits for no answer in between, so it reaches its end even if the page is gone by then.
// 4. A save that could not be read is never written to.
addToLibrary({
  $SaveStore__deps: ['$FS', '$MEMFS', '$PATH'],
  $SaveStore__postset: 'addOnPreRun(SaveStore.begin);',
  $SaveStore: {
    folder: '/save',
    // It grows with every frame, and is meant for whoever watches this run.
    unkept: '/save/ServiceCalls.jsonl',
    blockSize: 4096,
    millisecondsBetween: 500,

    // What the store holds, by key. Null for a block that is on its way, or was refused.
    known: new Map(),
    database: null,
    page: 0,
    lastTransaction: null,
    lookedAt: 0,
    running: 0,
    refusedAt: 0,
    // A later page has the save.
    isTaken: false,

    begin() {
      // Without a page the game runs in a console, for a test.
      if (typeof document === 'undefined') return;
      addRunDependency('save');
      SaveStore.takeOver().catch(SaveStore.refuse).then(() => removeRunDependency('save'));
    },

    takeOver: async () => {
      // One that the browser loads in the background would take the save from the page that plays.
      while (document.hidden) {
        await new Promise((look) => document.addEventListener('visibilitychange', look, {once: true}));
      }
      SaveStore.database = await SaveStore.open();
      const transaction = SaveStore.database.transaction(['pages', 'blocks'], 'readwrite');
      const pages = transaction.objectStore('pages');
      const blocks = transaction.objectStore('blocks');
      const page = await SaveStore.answer(pages.count()) + 1;
      pages.add(true, page);
      const [keys, contents] =
          await Promise.all([SaveStore.answer(blocks.getAllKeys()), SaveStore.answer(blocks.getAll())]);
      await SaveStore.end(transaction);

      SaveStore.known = new Map(keys.map((key, i) => [key, contents[i]]));
      for (const [key, block] of SaveStore.known) {
        const file = key.slice(0, key.lastIndexOf('#'));
        FS.mkdirTree(PATH.dirname(file));
        FS.writeFile(file, block, {flags: 'a'});
      }
      SaveStore.page = page;
      navigator.storage?.persist?.();
    },

    open() {
      const request = indexedDB.open('Varnholt', 1);
      request.onupgradeneeded = () => {
        request.result.createObjectStore('pages');
        request.result.createObjectStore('blocks');
      };
      return SaveStore.answer(request);
    },

    answer: (request) => new Promise((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    }),

    end: (transaction) => new Promise((resolve, reject) => {
      transaction.oncomplete = resolve;
      transaction.onabort = () => reject(transaction.error);
    }),

    // For the end of each frame that went well.
    keep() {
      const isDue = performance.now() - SaveStore.lookedAt > SaveStore.millisecondsBetween;
      if (isDue && SaveStore.running === 0) SaveStore.keepNow();
    },

    // Ends when all is kept, or refused.
    keepNow: async () => {
      if (!SaveStore.page || SaveStore.isTaken) return;
      SaveStore.lookedAt = performance.now();
      ++SaveStore.running;
      try {
        // At once: later the game may be in the middle of a frame that fails.
        const changes = SaveStore.takeChanges();
        SaveStore.database ??= await SaveStore.openAgain();
        if (changes.size > 0) await SaveStore.write(changes);
        SaveStore.refusedAt = 0;
      } catch (error) {
        SaveStore.refuse(error);
      }
      --SaveStore.running;
    },

    // After a refusal, or when a phone has cut the connection of a page that rested.
    openAgain: async () => {
      const database = await SaveStore.open();
      const pages = database.transaction('pages').objectStore('pages');
      // There may be a later one, or the player has deleted all that the page had stored.
      if (await SaveStore.answer(pages.count()) === SaveStore.page) return database;
      throw new DOMException('This page is not the last one', 'ConstraintError');
    },

    // The blocks that must be written by their keys, and null for one that must be deleted.
    takeChanges() {
      const changes = new Map();
      const gone = new Set(SaveStore.known.keys());
      for (const file of SaveStore.files(SaveStore.folder)) {
        // Without a copy.
        const content = MEMFS.getFileDataAsTypedArray(FS.lookupPath(file).node);
        // An empty file has an empty block.
        for (let start = 0; start === 0 || start < content.length; start += SaveStore.blockSize) {
          // In the order of their keys, blocks make up the file.
          const key = `${file}#${String(start).padStart(12, '0')}`;
          const block = content.subarray(start, start + SaveStore.blockSize);
          gone.delete(key);
          const known = SaveStore.known.get(key);
          if (!known || indexedDB.cmp(known, block) !== 0) changes.set(key, block.slice());
        }
      }
      for (const key of gone) changes.set(key, null);
      for (const key of changes.keys()) SaveStore.known.set(key, null);
      return changes;
    },

    files: (folder) => FS.readdir(folder).filter((name) => !name.startsWith('.')).flatMap((name) => {
      const path = `${folder}/${name}`;
      if (FS.isDir(FS.stat(path).mode)) return SaveStore.files(path);
      return path === SaveStore.unkept ? [] : [path];
    }),

    write: async (changes) => {
      const transaction = SaveStore.database.transaction(['pages', 'blocks'], 'readwrite');
      SaveStore.lastTransaction = transaction;
      const pages = transaction.objectStore('pages');
      const blocks = transaction.objectStore('blocks');
      pages.add(true, SaveStore.page + 1);
      pages.delete(SaveStore.page + 1);
      for (const [key, block] of changes) {
        if (block) {
          blocks.put(block, key);
        } else {
          blocks.delete(key);
        }
      }
      transaction.commit();
      await SaveStore.end(transaction);
      // A later one has sent all of this again.
      if (transaction !== SaveStore.lastTransaction) return;
      for (const [key, block] of changes) {
        if (block) {
          SaveStore.known.set(key, block);
        } else {
          SaveStore.known.delete(key);
        }
      }
    },

    refuse(error) {
      if (error.name === 'ConstraintError') return SaveStore.giveUp();
      if (!SaveStore.refusedAt) err(`The browser does not keep the save: ${error}`);
      SaveStore.refusedAt ||= performance.now();
      SaveStore.database?.close();
      SaveStore.database = null;
    },

    giveUp() {
      if (!SaveStore.isTaken) Module['onSaveTaken']?.();
      SaveStore.isTaken = true;
    },

    secondsRefused: () => SaveStore.refusedAt && (performance.now() - SaveStore.refusedAt) / 1000,
  },
});
