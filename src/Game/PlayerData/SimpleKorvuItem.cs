namespace Korvu.Game.PlayerData;

/// <summary>A copy of a creature for lists and forms. Changing it does not affect the creature.</summary>
public sealed class SimpleKorvuItem(FullKorvuItem item)
{
    public Korvu_LocalData localData = new(item.localData);
    public int disciplineID = item.playfabData.diciplineID;
    public string name = item.playfabData.korvuName;
    public int korvuID = item.playfabData.kavomariID;
}
