/*
 * Holds an opponent's discipline, power and six trait names, and turns them into a KorvuAIData;
 * MasterRow inherits these fields but converts them to its own record, with trait ids in place of
 * names.
 */
using Korvu.Records.Tables;

namespace Korvu.Records.Content;

/// <summary>A computer opponent as designers write it.</summary>
public class OpponentRow
{
    public string name = "";
    public GameEnums.DisciplineEnum discipline;
    public GameEnums.KorvPower power;
    public string fur = "";
    public string eyes = "";
    public string mouth = "";
    public string clothes = "";
    public string headwear = "";
    public string accessory = "";

    /// <summary>
    /// KorvuId is left at 0 here, because a row has no id for it.
    /// </summary>
    public KorvuAIData ToKorvuAIData(Func<int, string> getDisciplineName) => new()
    {
        Name = name,
        Discipline = getDisciplineName((int)discipline),
        DisciplineId = (int)discipline,
        Power = power.ToString(),
        PowerId = (int)power,
        Fur = fur,
        Eyes = eyes,
        Mouth = mouth,
        Clothes = clothes,
        Headwear = headwear,
        Accessory = accessory,
    };
}
