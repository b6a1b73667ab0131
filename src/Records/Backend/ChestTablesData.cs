using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>
    /// Which type of chest a player gets for a victory at each rank. The server uses several such tables in turn.
    /// </summary>
    public class ChestTablesData
    {
        [JsonProperty("A")] public int Index;
        [JsonProperty("B")] public List<ChestTableRankLoopup> chestRankLookup = [];

        public class ChestTableRankLoopup
        {
            [JsonProperty("A")] public int rank;
            [JsonProperty("B"), EnumValue(typeof(GameEnums.ChestRarityEnum))] public int chestType;
        }
    }
}
