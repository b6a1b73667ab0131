namespace Varnkit;

/// <summary>The card attacks.</summary>
public sealed class OnAttack : Trigger
{
    public bool IsTrue() => true;
}
