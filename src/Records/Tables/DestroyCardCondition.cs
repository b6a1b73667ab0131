namespace Varnkit;

/// <summary>When a card leaves the board for good.</summary>
public abstract class DestroyCardCondition;
