using Quorvell.Server;
using ObjectsVersion = Quorvell.Objects.Version;
using Version = Quorvell.Server.Version;

namespace Korvu.Framework.Tests.Versions;

public class VersionTests
{
    [Theory]
    [InlineData("1.2.5", 10205)]
    [InlineData(" 1.2 ", 10200)]
    [InlineData("3", 30000)]
    [InlineData("1.2.345", 10545)]
    public void A_version_is_stored_as_a_single_number(string text, uint number)
    {
        var version = new Version(text);
        Assert.Equal(new Version(number, false), version);
        Assert.Equal(text, version.ToString());
    }

    [Theory]
    [InlineData("", typeof(ArgumentNullException))]
    [InlineData("1.2.3.4", typeof(InvalidOperationException))]
    [InlineData("1..2", typeof(FormatException))]
    public void Text_that_is_not_a_version_is_refused(string text, Type error) =>
        Assert.Throws(error, () => { _ = new Version(text); });

    [Fact]
    public void A_version_created_from_a_major_number_is_written_as_this_number() =>
        Assert.Equal("2", new Version(2, true).ToString());

    [Fact]
    public void The_highest_version_is_written_as_its_major_number()
    {
        Assert.Equal(4294957296, Version.Max.VersionNumber);
        Assert.Equal("429495", Version.Max.ToString());
    }

    [Theory]
    [InlineData("1.0.0", "0.9.9", false, false)]
    [InlineData("1.0.0", "90", true, true)]
    [InlineData("1.0.0-1.2.0", "1.1.9", true, true)]
    [InlineData("1.0.0-1.2.0", "1.2.0", true, false)]
    public void A_range_supports_the_versions_between_its_limits(string range, string version,
        bool isSupportedIfInclusive, bool isSupportedIfExclusive)
    {
        Assert.Equal(isSupportedIfInclusive, new VersionRange(range).IsSupported(new Version(version), true));
        Assert.Equal(isSupportedIfExclusive, new VersionRange(range).IsSupported(new Version(version), false));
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
    public void An_ObjectsVersion_sets_missing_parts_to_0_and_ignores_extra_ones(string text, string expected) =>
        Assert.Equal(expected, ObjectsVersion.FromString(text).ToString());

    [Theory]
    [InlineData("1.x")]
    [InlineData("70000")]
    [InlineData(null)]
    public void An_ObjectsVersion_from_invalid_text_is_the_highest_one(string? text) =>
        Assert.Equal("65535.65535.65535", ObjectsVersion.FromString(text).ToString());
}
