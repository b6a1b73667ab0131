namespace Varnkit;

/// <summary>The base of all conditions on a card or a player.</summary>
public abstract class Condition;
