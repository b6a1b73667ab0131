/*
 * Keeps a player's match history in two forms: a compact string of results and a list with the
 * details of each match. They are independent fields, so changing one does not update the other.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class RecentGamesData
    {
        /// <summary>One letter for each match, W or L. The latest match comes first.</summary>
        [JsonProperty("WinLoss")] public string winloss = "";
        [JsonProperty("Recent")] public List<RecentGameData> recentGames = [];

        public class RecentGameData
        {
            /// <summary>
            /// These JSON names are whole words, unlike the single letters in most neighbouring
            /// classes.
            /// </summary>
            [JsonProperty("Korv")] public int korvId;
            [JsonProperty("Mode")] public string gameMode = "";
            [JsonProperty("Opponent")] public string opponentName = "";
            [JsonProperty("Outcome")] public string outcome = "";
            [JsonProperty("Start")] public DateTime startTime;
            [JsonProperty("End")] public DateTime endTime;
        }
    }
}
