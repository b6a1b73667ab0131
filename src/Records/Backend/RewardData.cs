/*
 * Describes one reward as a type number plus optional payloads, each with its own small class.
 * Code that reads a reward looks at the type first and then at the matching payload. The class
 * does not check that the two agree, so code that creates a reward must set both.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary><see cref="rewardType"/> determines which of the other fields is set.</summary>
    public class RewardData
    {
        /// <summary>
        /// A new object has the value 0, which is XP, while all its payloads are still null.
        /// </summary>
        [JsonProperty("A"), EnumValue(typeof(RewardTypes))] public int rewardType;
        [JsonProperty("B")] public RewardData_Int? SimpleInt;
        [JsonProperty("C")] public RewardData_InventoryItem? inventoryItem;
        [JsonProperty("D")] public RewardData_Chest? chestItem;
        [JsonProperty("E")] public RewardData_Card? cardItem;
        [JsonProperty("F")] public RewardData_Korvu? korvuItem;

        public class RewardData_Int(int rewardValue)
        {
            [JsonProperty("A")] public int rewardValue = rewardValue;
        }

        /// <summary>Currently unused.</summary>
        public class RewardData_InventoryItem(int ID, JToken? itemInstance)
        {
            /// <summary>
            /// A JToken accepts JSON of any shape, so the compiler knows nothing about its
            /// contents.
            /// </summary>
            [JsonProperty("A")] public JToken? itemInstance = itemInstance;
            [JsonProperty("B")] public int ID = ID;
        }

        /// <summary>
        /// Refers to the given chest itself, so later changes to that chest also show in the
        /// reward.
        /// </summary>
        public class RewardData_Chest(TrackedChest newChestData)
        {
            [JsonProperty("A")] public TrackedChest newChestData = newChestData;
        }

        public class RewardData_Card(PlayFabInventoryCardData newCardData)
        {
            [JsonProperty("A")] public PlayFabInventoryCardData newCardData = newCardData;
        }

        /// <summary>
        /// The order of the parameters differs from that of the JSON names: the index is "B" and
        /// the slots are "C". Only the names matter for stored data, but reordering the parameters
        /// affects callers that pass them by position.
        /// </summary>
        public class RewardData_Korvu(
            KavomariCharacterPlayfabData newKorvuData, List<KorvuSlotsPlayfabData.ActiveSlotData> allActiveSlots,
            int startingDisciplineIndex)
        {
            [JsonProperty("A")] public KavomariCharacterPlayfabData newKorvuData = newKorvuData;
            [JsonProperty("B")] public int startingDisciplineIndex = startingDisciplineIndex;
            [JsonProperty("C")] public List<KorvuSlotsPlayfabData.ActiveSlotData> allActiveSlots = allActiveSlots;
        }
    }

    /// <summary>
    /// The numbers are written out because RewardData stores them as integers. Renumbering would
    /// change the meaning of existing data: a stored 6 has to remain Korvu.
    /// </summary>
    public enum RewardTypes
    {
        XP = 0, Zozove = 1, Card = 2, CardBack = 3, KorvuPower = 4,

        /// <summary>An amount of Essence, the currency for forging cards.</summary>
        Scrap = 5,

        Korvu = 6, Chest = 7
    }
}
