namespace Korvu.Game.PlayerData;

/// <summary>A copy of one of the player's Korvu. Changes to the copy do not affect the original.</summary>
public sealed class SimpleKorvuItem(FullKorvuItem item)
{
    public Korvu_LocalData localData = new(item.localData);
    public int disciplineID = item.playfabData.diciplineID;
    public string name = item.playfabData.korvuName;
    public int korvuID = item.playfabData.kavomariID;
}
