namespace Korvu.Game.PlayerData;

/// <summary>An owned creature for lists and forms, which may change it without changing the creature.</summary>
public sealed class SimpleKorvuItem(FullKorvuItem item)
{
    public Korvu_LocalData localData = new(item.localData);
    public int disciplineID = item.playfabData.diciplineID;
    public string name = item.playfabData.korvuName;
    public int korvuID = item.playfabData.kavomariID;
}
