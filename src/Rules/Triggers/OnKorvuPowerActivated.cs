namespace Varnkit;

/// <summary>Fires when the card's owner uses the Korvu's power.</summary>
public sealed class OnKorvuPowerActivated : Trigger;
