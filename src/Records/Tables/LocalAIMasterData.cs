namespace Korvu.Records.Tables;

/// <summary>A computer opponent whom the player can choose.</summary>
public class LocalAIMasterData
{
    /// <summary>A master with at least this <see cref="levelReq"/> is the Dojo Master.</summary>
    public const int DojoMasterLevel = 50;

    public int id;
    public string locId = "";
    public string displayName = "";
    public int discipline;
    public int korvuTrait_Fur;
    public int korvuTrait_Eyes;
    public int korvuTrait_Mouth;
    public int korvuTrait_Clothes;
    public int korvuTrait_Headwear;
    public int korvuTrait_Accessory;
    public int korvuPowerId;
    public int[] deckCardIds = [];
    public int selectedCardBack;

    /// <summary>
    /// The player level that unlocks the Dojo Master. The other masters unlock at the level that their discipline
    /// requires.
    /// </summary>
    public int levelReq;
}
