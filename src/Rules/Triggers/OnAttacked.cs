namespace Varnkit;

public sealed class OnAttacked : Trigger
{
    public bool IsTrue() => true;
}
