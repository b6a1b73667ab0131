namespace Korvu.Records.Tables;

/// <summary>A computer opponent whom the player can choose.</summary>
public class LocalAIMasterData
{
    /// <summary>Only the Dojo Master has a <see cref="levelReq"/> of this or more.</summary>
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

    /// <summary>The player level that unlocks the Dojo Master. Disciplines unlock the other masters.</summary>
    public int levelReq;
}
