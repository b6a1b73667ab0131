namespace Korvu.Records.Tables;

/// <summary>The creatures from which a random computer opponent is picked.</summary>
public class KorvuAIDataList
{
    public KorvuAIData[] korvuAIDataList = [];

    public KorvuAIData[] GetAIDataList => korvuAIDataList;
}
