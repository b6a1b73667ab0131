using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class SelectDisciplineResultData
    {
        /// <summary>The discipline's starting cards.</summary>
        [JsonProperty("A")] public List<RewardData> newCards = [];
    }
}
