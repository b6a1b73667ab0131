namespace Varnkit;

/// <summary>Fires when the owner uses his Korvu's power.</summary>
public sealed class OnKorvuPowerActivated : Trigger;
