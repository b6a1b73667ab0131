/*
 * Stores a set of platforms as bits in one int, so that sets can be compared, combined and
 * converted to and from int. Each platform's bit comes from the nested RuntimeCache, which builds
 * its tables once from the RuntimePlatform enumeration. A bit follows the platform's position
 * among the values that are not obsolete, not its numeric value, so changing the enumeration can
 * shift the meaning of masks kept as int.
 */
using System.Reflection;

namespace Quorvell;

public struct PlatformFlags : IEquatable<PlatformFlags>
{
    int mask;

    public PlatformFlags(RuntimePlatform _platform) => mask = RuntimeCache.GetPlatformMask(_platform);

    /// <summary>
    /// Takes the bits as they are; bits that belong to no platform are kept and count in
    /// comparisons.
    /// </summary>
    public PlatformFlags(int _mask) => mask = _mask;

    public PlatformFlags(IEnumerable<RuntimePlatform> _platforms) => AssignPlatforms(_platforms);

    /// <summary>
    /// Linux is the fallback, so it is also the answer on a system that none of the checks
    /// recognise.
    /// </summary>
    public static RuntimePlatform CurrentPlatform =>
        OperatingSystem.IsWindows() ? RuntimePlatform.Windows
        : OperatingSystem.IsMacOS() ? RuntimePlatform.MacOS
        : OperatingSystem.IsAndroid() ? RuntimePlatform.Android
        : OperatingSystem.IsIOS() ? RuntimePlatform.IOS
        : RuntimePlatform.Linux;

    /// <summary>
    /// Replaces the old set instead of adding to it. An empty sequence gives 0, and repeated
    /// platforms change nothing because the bits are combined with OR.
    /// </summary>
    public void AssignPlatforms(IEnumerable<RuntimePlatform> _platforms) =>
        mask = _platforms.Aggregate(
            0, (combinedMask, platform) => combinedMask | RuntimeCache.GetPlatformMask(platform));

    /// <summary>
    /// A platform without a bit has mask 0, so the answer is false. The test is != 0 because the
    /// 32nd bit would make the int negative.
    /// </summary>
    public readonly bool HasFlag(RuntimePlatform _platform) => (mask & RuntimeCache.GetPlatformMask(_platform)) != 0;

    public readonly bool Equals(PlatformFlags other) => mask == other.mask;

    public override readonly bool Equals(object? obj) => obj is PlatformFlags other && Equals(other);

    public override readonly int GetHashCode() => mask.GetHashCode();

    public override readonly string ToString()
    {
        var allPlatformsMask = RuntimeCache.ALL_PLATFORMS_MASK;
        // A lambda in a struct cannot capture this, so the field is copied first.
        var maskCopy = mask;
        // Mask 5 (1 | 4) gives "Linux | MacOS", and 31 gives "Everything".
        return mask == 0 ? "Empty"
            : (mask & allPlatformsMask) == allPlatformsMask ? "Everything"
            : string.Join(" | ",
                RuntimeCache.VALUE_ORDER.Where(platform =>
                    (maskCopy & RuntimeCache.GetPlatformMask(platform)) != 0));
    }

    public static implicit operator PlatformFlags(RuntimePlatform _platform) => new(_platform);

    public static implicit operator PlatformFlags(int _mask) => new(_mask);

    public static implicit operator int(PlatformFlags _flags) => _flags.mask;

    public static bool operator ==(PlatformFlags a, PlatformFlags b) => a.mask == b.mask;

    public static bool operator !=(PlatformFlags a, PlatformFlags b) => a.mask != b.mask;

    public static bool operator ==(PlatformFlags a, int b) => a.mask == b;

    public static bool operator !=(PlatformFlags a, int b) => a.mask != b;

    public static bool operator ==(int a, PlatformFlags b) => a == b.mask;

    public static bool operator !=(int a, PlatformFlags b) => a != b.mask;

    public static PlatformFlags operator |(PlatformFlags a, PlatformFlags b) => new(a.mask | b.mask);

    public static PlatformFlags operator &(PlatformFlags a, PlatformFlags b) => new(a.mask & b.mask);

    public static PlatformFlags operator ^(PlatformFlags a, PlatformFlags b) => new(a.mask ^ b.mask);

    static class RuntimeCache
    {
        const int MAXIMUM_PLATFORM_ENTRIES = 32;

        /// <summary>
        /// Static initialisers run in textual order, so this list must stay above the fields that
        /// are computed from it.
        /// </summary>
        public static readonly List<RuntimePlatform> VALUE_ORDER =
        [
            .. Enum.GetValues<RuntimePlatform>().Distinct()
                .Where(platform =>
                    !typeof(RuntimePlatform).GetField(platform.ToString())!.IsDefined(typeof(ObsoleteAttribute))),
        ];

        static readonly int PLATFORM_ENTRIES = Math.Min(VALUE_ORDER.Count, MAXIMUM_PLATFORM_ENTRIES);

        /// <summary>
        /// Android is at index 3, so its bit is 1 &lt;&lt; 3 = 8.
        /// </summary>
        static readonly Dictionary<RuntimePlatform, int> MASK_LOOKUP =
            VALUE_ORDER.Take(PLATFORM_ENTRIES).Index().ToDictionary(entry => entry.Item, entry => 1 << entry.Index);

        public static readonly int ALL_PLATFORMS_MASK = MASK_LOOKUP.Values.Aggregate(
            0, (combinedMask, bit) => combinedMask | bit);

        static RuntimeCache()
        {
            foreach (var platform in VALUE_ORDER.Skip(PLATFORM_ENTRIES))
                QVLog.Warning($"[{nameof(PlatformFlags)}] {platform} cannot be included in the collection: "
                    + $"it lies beyond the mask's size limit of {MAXIMUM_PLATFORM_ENTRIES}");
        }

        public static int GetPlatformMask(RuntimePlatform _platform) => MASK_LOOKUP.GetValueOrDefault(_platform);
    }
}
