/*
 * Pins down how two version types read, compare and write text. Version packs its parts into one
 * number and keeps the text it was read from, and VersionRange builds on it. ThreePartVersion
 * never throws on the bad input tried here but falls back to its highest value. The alias Version
 * also keeps the name from meaning System.Version.
 */
using Quorvell.Server;
using ThreePartVersion = Quorvell.Objects.Version;
using Version = Quorvell.Server.Version;

namespace Korvu.Framework.Tests.Versions;

public class VersionTests
{
    /// <summary>
    /// The number is major * 10000 + minor * 100 + patch, so "1.2.5" gives 10000 + 200 + 5 = 10205.
    /// A patch above 99 runs into the digits of the minor number: "1.2.345" gives 10545. Equality
    /// must ignore the kept text, because a version made from a number cannot know the spaces in "
    /// 1.2 ".
    /// </summary>
    [Theory]
    [InlineData("1.2.5", 10205)]
    [InlineData(" 1.2 ", 10200)]
    [InlineData("3", 30000)]
    [InlineData("1.2.345", 10200 + 345)]
    public void A_version_is_stored_as_a_single_number(string text, uint number) =>
        Assert.Equal(new Version(number, _scaleVersion: false), new Version(text));

    [Theory]
    [InlineData("1.2.5")]
    [InlineData(" 1.2 ")]
    [InlineData("3")]
    [InlineData("1.2.345")]
    public void A_version_keeps_the_text_from_which_it_was_read(string text) =>
        Assert.Equal(text, new Version(text).ToString());

    /// <summary>
    /// Assert.Throws accepts the exact exception type only, so empty text must give
    /// ArgumentNullException although it is not null.
    /// </summary>
    [Theory]
    [InlineData("", typeof(ArgumentNullException))]
    [InlineData("1.2.3.4", typeof(InvalidOperationException))]
    [InlineData("1..2", typeof(FormatException))]
    public void Text_that_is_not_a_version_is_refused(string text, Type error) =>
        Assert.Throws(error, () => { _ = new Version(text); });

    [Fact]
    public void A_version_from_a_major_number_is_written_without_minor_and_patch() =>
        Assert.Equal("2", new Version(2, _scaleVersion: true).ToString());

    [Fact]
    public void The_highest_version_is_written_as_its_major_number()
    {
        // This is uint.MaxValue - 9999. Divided by 10000 it leaves 7296, yet only the major
        // number, 429495, is written.
        Assert.Equal(4294957296, Version.Max.VersionNumber);
        Assert.Equal("429495", Version.Max.ToString());
    }

    [Theory]
    // The range "1.0.0" contains 1.0.0 and all later versions.
    [InlineData("1.0.0", "0.9.9", false, false)]
    [InlineData("1.0.0", "90", true, true)]
    [InlineData("1.0.0-1.2.0", "1.1.9", true, true)]
    [InlineData("1.0.0-1.2.0", "1.2.0", true, false)]
    public void A_range_supports_the_versions_between_its_limits(string rangeText, string versionText,
        bool isSupportedWithInclusiveMaximum, bool isSupportedWithExclusiveMaximum)
    {
        var (range, version) = (new VersionRange(rangeText), new Version(versionText));
        // The flag matters only at the upper limit: 1.2.0 is in "1.0.0-1.2.0" when the maximum is
        // inclusive, while 1.1.9 is in it either way.
        Assert.Equal(isSupportedWithInclusiveMaximum, range.IsSupported(version, _maxVersionInclusive: true));
        Assert.Equal(isSupportedWithExclusiveMaximum, range.IsSupported(version, _maxVersionInclusive: false));
    }

    [Theory]
    [InlineData("1.2.0-1.0.0", typeof(InvalidOperationException))]
    [InlineData("1.0-2.0-3.0", typeof(FormatException))]
    [InlineData("1.0-", typeof(ArgumentNullException))]
    public void Text_that_is_not_a_range_is_refused(string text, Type error) =>
        Assert.Throws(error, () => { _ = new VersionRange(text); });

    [Theory]
    [InlineData("2.10", "2.10.0")]
    [InlineData("1.2.3.4", "1.2.3")]
    public void A_ThreePartVersion_adds_missing_parts_and_drops_a_fourth(string text, string expected) =>
        Assert.Equal(expected, ThreePartVersion.FromString(text).ToString());

    /// <summary>
    /// Each part ends at 65535, so 70000 is too large. Null is handled like unreadable text.
    /// </summary>
    [Theory]
    [InlineData("1.x")]
    [InlineData("70000")]
    [InlineData(null)]
    public void Invalid_text_becomes_the_highest_ThreePartVersion(string? text) =>
        Assert.Equal("65535.65535.65535", ThreePartVersion.FromString(text).ToString());
}
