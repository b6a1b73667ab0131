/*
 * Groups a player's experience, match counters and rank into three parts, each with a constructor
 * that copies from another object or keeps the defaults if given null. UserCoreData always builds
 * new parts, so a copy can change without affecting its source. New fields must be added to the
 * copy constructors by hand. Rank changes go through GameWon and GameLost, which also maintain the
 * streak of ranked wins.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A player's level, match counters and rank.</summary>
    public class UserCoreData
    {
        public const int SaveDataVersion = 0;

        [JsonProperty("A")] public PlayerExperienceData playerExperienceData;
        [JsonProperty("B")] public PlayerStatsData playerStatsData;
        [JsonProperty("C")] public PlayerRankData playerRankData;

        /// <summary>
        /// Passing null gives a new player's state: level 1, and 0 for all other numbers.
        /// </summary>
        public UserCoreData() : this(null) { }

        public UserCoreData(UserCoreData? newData)
        {
            // The ?. operator passes null on if newData or its part is missing, and the part's
            // constructor then keeps its defaults. None of the three parts is therefore null after
            // construction.
            playerExperienceData = new PlayerExperienceData(newData?.playerExperienceData);
            playerStatsData = new PlayerStatsData(newData?.playerStatsData);
            playerRankData = new PlayerRankData(newData?.playerRankData);
        }

        public class PlayerExperienceData
        {
            [JsonProperty("A")] public int playerLevel = 1;

            /// <summary>Starts at 0 again on each level.</summary>
            [JsonProperty("B")] public int playerExperience;

            /// <summary>How many of the player's next experience points will count double.</summary>
            [JsonProperty("C")] public int playerRestedExperience;
            [JsonProperty("D")] public int playerLastExperienceGain;

            /// <summary>
            /// Derived from playerRestedExperience, so it is left out of the JSON and cannot
            /// contradict that value.
            /// </summary>
            [JsonIgnore] public bool isBoostActive => playerRestedExperience > 0;

            public PlayerExperienceData() { }

            public PlayerExperienceData(PlayerExperienceData? newData)
            {
                // Returning here keeps the field initialisers, which matters for playerLevel
                // because it starts at 1 rather than 0.
                if (newData is null)
                    return;
                playerLevel = newData.playerLevel;
                playerExperience = newData.playerExperience;
                playerRestedExperience = newData.playerRestedExperience;
                playerLastExperienceGain = newData.playerLastExperienceGain;
            }
        }

        public class PlayerStatsData
        {
            /// <summary>
            /// Separate from rankedWinStreak: GameWon and GameLost in PlayerRankData do not touch
            /// this counter.
            /// </summary>
            [JsonProperty("A")] public int victoryStreak;
            [JsonProperty("B")] public int gamesPlayed;
            [JsonProperty("C")] public int gamesWon;

            public PlayerStatsData() { }

            public PlayerStatsData(PlayerStatsData? newData)
            {
                if (newData is null)
                    return;
                victoryStreak = newData.victoryStreak;
                gamesPlayed = newData.gamesPlayed;
                gamesWon = newData.gamesWon;
            }
        }

        public class PlayerRankData
        {
            /// <summary>
            /// Inclusive, so ranks run from 0 to 206.
            /// </summary>
            const int HighestRank = 206;

            [JsonProperty("A")] public int currentRank;
            [JsonProperty("B")] public int rankedWinStreak;

            public PlayerRankData() { }

            public PlayerRankData(PlayerRankData? newData)
            {
                if (newData is null)
                    return;
                currentRank = newData.currentRank;
                rankedWinStreak = newData.rankedWinStreak;
            }

            public void GameWon()
            {
                // Increased before the comparison, so the first win of a streak adds 1 rank and
                // each further win adds 2. Three wins from rank 0 lead to ranks 1, 3 and 5.
                rankedWinStreak++;
                ChangeRank(rankedWinStreak > 1 ? 2 : 1);
            }

            public void GameLost()
            {
                // Ends the streak, so the next win adds only 1 again. A loss at rank 5 followed by
                // a win leads to 4 and back to 5.
                rankedWinStreak = 0;
                ChangeRank(-1);
            }

            /// <summary>
            /// Clamping stops changes at both ends: a gain of 2 at rank 205 gives 206, and a loss
            /// at rank 0 leaves 0.
            /// </summary>
            void ChangeRank(int difference) => currentRank = Math.Clamp(currentRank + difference, 0, HighestRank);
        }
    }
}
