namespace Varnkit;

/// <summary>A condition under which a card leaves the board.</summary>
public abstract class DestroyCardCondition;
