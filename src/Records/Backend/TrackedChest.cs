using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A chest that a creature has won and that the player has not opened yet.</summary>
    public class TrackedChest
    {
        /// <summary>The rarity of the tutorial's chest. No other chest has it.</summary>
        public const int TutorialRarity = 255;

        [JsonProperty("A")] public int korvID;

        /// <summary>Unique among the chests of one creature.</summary>
        [JsonProperty("B")] public int chestID;

        /// <summary>When the chest can be opened. Not set until the player starts to unlock the chest.</summary>
        [JsonProperty("C")] public DateTime unlockTimer;
        [JsonProperty("D")] public int chestRarity;

        /// <summary>The price in Zozove (a currency) for opening the chest without waiting.</summary>
        [JsonProperty("E")] public float costToUnlock;

        /// <summary>How many seconds it takes to unlock the chest.</summary>
        [JsonProperty("F")] public int timeToOpen;

        /// <summary>The rarity that the player sees. For the tutorial's chest, it is the lowest one.</summary>
        [JsonIgnore] public int ChestRarity => chestRarity < 4 ? chestRarity : 0;
    }
}
