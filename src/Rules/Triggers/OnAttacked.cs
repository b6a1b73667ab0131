namespace Varnkit;

/// <summary>The card was attacked.</summary>
public sealed class OnAttacked : Trigger
{
    public bool IsTrue() => true;
}
