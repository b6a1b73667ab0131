namespace Varnkit;

/// <summary>Fires when the card has been attacked.</summary>
public sealed class OnAttacked : Trigger
{
    public bool IsTrue() => true;
}
