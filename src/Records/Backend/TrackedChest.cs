using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>A chest that the player has won with a Korvu, but not opened yet.</summary>
    public class TrackedChest
    {
        public const int TutorialRarity = 255;

        [JsonProperty("A")] public int korvID;

        /// <summary>Two chests can have the same id if different Korvu have won them.</summary>
        [JsonProperty("B")] public int chestID;

        /// <summary>When the chest can be opened. The default value means that unlocking has not started.</summary>
        [JsonProperty("C")] public DateTime unlockTimer;
        [JsonProperty("D")] public int chestRarity;

        /// <summary>The price in Zozove for opening the chest without waiting.</summary>
        [JsonProperty("E")] public float costToUnlock;

        /// <summary>In seconds.</summary>
        [JsonProperty("F")] public int timeToOpen;

        /// <summary>The rarity that the player sees: the lowest one for the tutorial's chest.</summary>
        [JsonIgnore] public int ChestRarity => chestRarity < 4 ? chestRarity : 0;
    }
}
