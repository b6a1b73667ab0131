namespace Varnkit;

/// <summary>The card is in the hand when its owner's turn ends.</summary>
public sealed class InHandEndOfTurn : Trigger
{
    public bool IsTrue() => true;
}
