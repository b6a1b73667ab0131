/*
 * Pins down how a CardID compares and how it travels as an object array, with the id number first
 * and the gold flag second. Equality and hashing have to take in both parts, because card ids
 * serve as dictionary keys. Reading accepts longer arrays but throws on shorter or mistyped ones.
 */
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Records.Tests;

public class CardIDTests
{
    [Fact]
    public void The_standard_and_the_gold_version_of_a_card_have_different_ids()
    {
        var ownedCopies = new Dictionary<CardID, int> { [new(7, _isGold: false)] = 2, [new(7, _isGold: true)] = 1 };

        Assert.Equal(1, ownedCopies[new CardID(7, _isGold: true)]);
        // The lookup alone proves little: if equality ignored the flag, the second entry would
        // overwrite the first and still give 1.
        Assert.True(new CardID(7, _isGold: true) != new CardID(7, _isGold: false));
    }

    [Fact]
    public void A_card_id_does_not_equal_a_number() => Assert.False(new CardID(7, _isGold: false).Equals((object)7));

    [Fact]
    public void A_card_id_is_sent_as_a_number_and_a_gold_flag() =>
        Assert.Equal([42, true], new CardID(42, _isGold: true).SeralizeData());

    [Fact]
    public void Reading_a_card_id_ignores_additional_values()
    {
        var receivedId = new CardID();
        receivedId.DeseralizeData(new object[] { 5, true, 99 });

        Assert.Equal(new CardID(5, _isGold: true), receivedId);
    }

    /// <summary>
    /// Unboxing a string as a number throws InvalidCastException, while unboxing null as a value
    /// type throws NullReferenceException, hence the different exception types.
    /// </summary>
    public static TheoryData<object?, Type> InvalidData => new()
    {
        // Data that is not an array is treated like null.
        { "5", typeof(ArgumentNullException) },
        { new object[] { 5 }, typeof(IndexOutOfRangeException) },
        { new object[] { "5", true }, typeof(InvalidCastException) },
        { new object?[] { 5, null }, typeof(NullReferenceException) },
    };

    [Theory, MemberData(nameof(InvalidData))]
    public void Reading_a_card_id_from_invalid_data_throws(object? data, Type exceptionType) =>
        Assert.Throws(exceptionType, () => new CardID().DeseralizeData(data));
}
