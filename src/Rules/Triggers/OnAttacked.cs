namespace Varnkit;

/// <summary>Fires whenever the card is attacked, even if it takes no damage.</summary>
public sealed class OnAttacked : Trigger
{
    public bool IsTrue() => true;
}
