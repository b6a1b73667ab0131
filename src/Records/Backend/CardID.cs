/*
 * Identifies a card by its id and gold flag, compared by value so that it can serve as a
 * dictionary key. SeralizeData and DeseralizeData turn it into an array of two objects and back,
 * in the same order.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>
    /// Identifies the standard or the gold version of a card. Both versions have the same <see cref="id"/>.
    /// </summary>
    public struct CardID : IEquatable<CardID>
    {
        [JsonProperty("A")] public int id;
        [JsonProperty("B")] public bool isGold;

        public CardID(int _id, bool _isGold)
        {
            id = _id;
            isGold = _isGold;
        }

        public CardID(CardID _cardID) : this(_cardID.id, _cardID.isGold) { }

        public static bool operator ==(CardID id1, CardID id2) => id1.Equals(id2);

        public static bool operator !=(CardID id1, CardID id2) => !id1.Equals(id2);

        public readonly bool Equals(CardID other) => id == other.id && isGold == other.isGold;

        public override readonly bool Equals(object? obj) => obj is CardID other && Equals(other);

        /// <summary>
        /// The lowest bit holds the gold flag: id 5 gives 10 for the standard card and 11 for the
        /// gold one. The shift drops the top bit of the id, so distinct ids can share a hash;
        /// Equals tells them apart.
        /// </summary>
        public override readonly int GetHashCode() => id << 1 | (isGold ? 1 : 0);

        public readonly object[] SeralizeData() => [id, isGold];

        /// <summary>
        /// Overwrites this key. Null or anything but an object array throws, and the casts need a
        /// boxed int and a boxed bool: a boxed long fails.
        /// </summary>
        public void DeseralizeData(object? data)
        {
            var parts = data as object?[]
                ?? throw new ArgumentNullException(nameof(data), "A card key is an array of two.");
            id = (int)(parts[0] ?? throw new NullReferenceException("A card key has no id."));
            isGold = (bool)(parts[1] ?? throw new NullReferenceException("A card key has no gold flag."));
        }
    }
}
