namespace Varnkit;

/// <summary>The owner uses the power of his creature.</summary>
public sealed class OnKorvuPowerActivated : Trigger;
