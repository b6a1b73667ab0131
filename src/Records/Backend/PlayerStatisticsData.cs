/*
 * Carries a batch of statistic updates as one JSON object.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class PlayerStatisticsData
    {
        [JsonProperty("A")] public List<StatisticUpdate> stats = [];

        public PlayerStatisticsData() { }

        /// <summary>
        /// Keeps the given list itself, so later changes by the caller also appear here.
        /// </summary>
        public PlayerStatisticsData(List<StatisticUpdate> stats) => this.stats = stats;
    }

    /// <summary>The new value of a player's statistic.</summary>
    public class StatisticUpdate
    {
        /// <summary>
        /// Without a JsonProperty, these fields use their C# names in JSON, so renaming them
        /// changes the format.
        /// </summary>
        public string StatisticName = "";
        public int Value;
    }
}
