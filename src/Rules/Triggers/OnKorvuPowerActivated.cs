namespace Varnkit;

/// <summary>The card's owner uses the power of his creature.</summary>
public sealed class OnKorvuPowerActivated : Trigger;
