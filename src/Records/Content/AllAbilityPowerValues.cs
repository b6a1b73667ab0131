using Korvu.Records.Backend;

namespace Korvu.Records.Content;

/// <summary>Converts the values of an ability from the designers' format to the server's.</summary>
public static class AllAbilityPowerValues
{
    public static List<PlayfabDataClasses.AbilityData.AbilityStatData> GetPlayFabAbilityData(
        Dictionary<GameEnums.AbilityKeywords, int> googleData) =>
        [.. googleData.Select(value =>
            new PlayfabDataClasses.AbilityData.AbilityStatData { id = (int)value.Key, value = value.Value })];
}
