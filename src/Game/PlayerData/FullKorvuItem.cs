namespace Korvu.Game.PlayerData;

/// <summary>One of the player's Korvu: its record from the server, and its appearance.</summary>
public sealed class FullKorvuItem(KavomariCharacterPlayfabData playfabData, Korvu_LocalData localData)
{
    public KavomariCharacterPlayfabData playfabData = playfabData;
    public Korvu_LocalData localData = localData;

    public FullKorvuItem(FullKorvuItem other) : this(other.playfabData, other.localData) { }

    public bool IsValid() => playfabData is { kavomariID: >= 0, diciplineID: >= 0 };
}
