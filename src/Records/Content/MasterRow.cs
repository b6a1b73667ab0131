using Korvu.Records.Tables;

namespace Korvu.Records.Content;

/// <summary>A computer opponent whom the player can choose.</summary>
public class MasterRow : OpponentRow
{
    public int id;

    public int[] deck = [];
    public int cardBack;

    /// <summary>
    /// The player level that unlocks the Dojo Master. The other masters unlock at the level that their discipline
    /// requires.
    /// </summary>
    public int level;

    public LocalAIMasterData ToMaster(Func<string, int> getTraitId) => new()
    {
        id = id,
        displayName = name,
        discipline = (int)discipline,
        korvuTrait_Fur = getTraitId(fur),
        korvuTrait_Eyes = getTraitId(eyes),
        korvuTrait_Mouth = getTraitId(mouth),
        korvuTrait_Clothes = getTraitId(clothes),
        korvuTrait_Headwear = getTraitId(headwear),
        korvuTrait_Accessory = getTraitId(accessory),
        korvuPowerId = (int)power,
        deckCardIds = deck,
        selectedCardBack = cardBack,
        levelReq = level,
    };
}
