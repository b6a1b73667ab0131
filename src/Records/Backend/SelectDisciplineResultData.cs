/*
 * Lists new cards as general RewardData entries, so each also carries a rewardType.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class SelectDisciplineResultData
    {
        [JsonProperty("A")] public List<RewardData> newCards = [];
    }
}
