namespace Korvu.Records.Tables;

/// <summary>The Korvu that the computer can play.</summary>
public class KorvuAIDataList
{
    public KorvuAIData[] korvuAIDataList = [];

    public KorvuAIData[] GetAIDataList => korvuAIDataList;
}
