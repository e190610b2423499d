package android.webkit;

/** For the compiler: phones have the real one. */
public abstract class RenderProcessGoneDetail {}
