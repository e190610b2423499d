#!/usr/bin/env bash
# Fills a folder with what makes an Android app out of Java. Debian 11 is the last one that has these tools.
set -eu
. "$(dirname "$0")/../fetch.sh"
cd "$1"

# If the first of this machine's package servers no longer has Debian 11, another one may.
for server in $(apt-get indextargets --format '$(REPO_URI)' 'Created-By: Packages' 'Label: Debian' | sort -u); do
  fetch "deb bullseye" download dalvik-exchange libandroid-23-java && break
done
ls ./*.deb > /dev/null ||
  unavailable "Two packages of Debian 11 cannot be downloaded: dalvik-exchange and libandroid-23-java." \
    "Once Debian's servers lack them, add its archive of old releases as the last file in /etc/apt/sources.list.d." \
    "Then run apt-get update."
for package in *.deb; do
  dpkg-deb --extract "$package" unpacked
done
mv unpacked/usr/share/java/com.android.dx-*.jar dx.jar
mv unpacked/usr/share/java/com.android.android-23.jar android.jar
rm -r unpacked apt ./*.deb
