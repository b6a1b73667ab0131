using Korvu.Records.Backend;

namespace Korvu.Records.Content;

/// <summary>Converts the values of an ability to the server's format.</summary>
public static class AllAbilityPowerValues
{
    public static List<PlayfabDataClasses.AbilityData.AbilityStatData> GetPlayFabAbilityData(
        Dictionary<GameEnums.AbilityKeywords, int> googleData) =>
        [.. googleData.Select(entry =>
            new PlayfabDataClasses.AbilityData.AbilityStatData { id = (int)entry.Key, value = entry.Value })];
}
