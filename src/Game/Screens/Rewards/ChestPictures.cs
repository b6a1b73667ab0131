/*
 * Maps a chest rarity to its pictures and name; the pictures accept just 0 to 3 and throw beyond
 * that, while GetNameId logs an error and falls back to tier 0.
 */
namespace Korvu.Game.Screens.Rewards;

/// <summary>The pictures and names of the chests.</summary>
static class ChestPictures
{
    static readonly string[] PictureNames = ["chest-wooden", "chest-steel", "chest-gold", "chest-platinum"];

    public static Cutout GetClosedChest(int rarity) => new(Cutout.LoadPicture(PictureNames[rarity]));

    /// <summary>
    /// Rarity 2 loads chest-gold-open.
    /// </summary>
    public static Cutout GetOpenChest(int rarity) => new(Cutout.LoadPicture(PictureNames[rarity] + "-open"));

    public static LocID GetNameId(int rarity)
    {
        if (rarity is >= 0 and < 4)
            return new($"Chests_Tier{rarity}");
        Log.Error("Chest rarity is not in an acceptable range. Chest Rarity should be [0,3]");
        return LocIDs.Chests_Tier0;
    }
}
