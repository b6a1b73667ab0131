namespace Varnkit;

/// <summary>The card has been attacked.</summary>
public sealed class OnAttacked : Trigger
{
    public bool IsTrue() => true;
}
