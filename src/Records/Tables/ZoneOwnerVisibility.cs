namespace Varnkit;

public enum ZoneOwnerVisibility { Visible = 0, Hidden = 1 }
