namespace Korvu.Game.Screens.Rewards;

/// <summary>The pictures and names of the chests.</summary>
static class ChestPictures
{
    static readonly string[] Names = ["chest-wooden", "chest-steel", "chest-gold", "chest-platinum"];

    public static Cutout Closed(int rarity) => new(Cutout.LoadPicture(Names[rarity]));

    public static Cutout Open(int rarity) => new(Cutout.LoadPicture(Names[rarity] + "-open"));

    /// <summary>For unknown rarities, this is the name of a wooden chest.</summary>
    public static LocID Title(int rarity)
    {
        if (rarity is >= 0 and < 4)
            return new($"Chests_Tier{rarity}");
        Log.Error("Chest rarity is not in an acceptable range. Chest Rarity should be [0,3]");
        return LocIDs.Chests_Tier0;
    }
}
