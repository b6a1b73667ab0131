using Korvu.Records.Backend;

namespace Korvu.Records.Content;

/// <summary>The values of an ability, from the words of the designers to those of the server.</summary>
public static class AllAbilityPowerValues
{
    public static List<PlayfabDataClasses.AbilityData.AbilityStatData> GetPlayFabAbilityData(Dictionary<GameEnums.AbilityKeywords, int> googleData) =>
        [.. googleData.Select(value =>
            new PlayfabDataClasses.AbilityData.AbilityStatData { id = (int)value.Key, value = value.Value })];
}
