namespace Varnkit;

/// <summary>Fires when the card attacks.</summary>
public sealed class OnAttack : Trigger
{
    public bool IsTrue() => true;
}
