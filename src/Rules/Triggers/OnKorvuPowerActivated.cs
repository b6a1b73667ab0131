namespace Varnkit;

/// <summary>The owner uses its creature power.</summary>
public sealed class OnKorvuPowerActivated : Trigger;
