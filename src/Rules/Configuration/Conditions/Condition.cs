namespace Varnkit;

public abstract class Condition;
