/*
 * Gives a rarity its colour and its localised name for the creation screens.
 */
using Korvu.Game.Cards.Faces;

namespace Korvu.Game.Screens.Creation;

static class RarityStyle
{
    public static Color GetColor(KorvuRarityEnum rarity)
    {
        // The cast relies on both enums using the same number for a rarity. Dividing by 255 turns
        // a channel of 51 into 0.2.
        var color = Emblems.GetRarityColor((CardRarityEnum)rarity);
        return new Color(color.Red / 255f, color.Green / 255f, color.Blue / 255f);
    }

    public static LocID GetNameTextId(KorvuRarityEnum rarity) => rarity switch
    {
        KorvuRarityEnum.Rare => LocIDs.KorvuCreation_Rarity_Rare,
        KorvuRarityEnum.Epic => LocIDs.KorvuCreation_Rarity_Epic,
        KorvuRarityEnum.Legendary => LocIDs.KorvuCreation_Rarity_Legendary,
        _ => LocIDs.KorvuCreation_Rarity_Common,
    };
}
