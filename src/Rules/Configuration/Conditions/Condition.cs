namespace Varnkit;

/// <summary>A test that a configuration of the rules can be built from.</summary>
public abstract class Condition;
