namespace Korvu.Records.Tables;

/// <summary>The creatures of random computer opponents.</summary>
public class KorvuAIDataList
{
    public KorvuAIData[] korvuAIDataList = [];

    public KorvuAIData[] GetAIDataList => korvuAIDataList;
}
