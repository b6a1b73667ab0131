using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Records.Tests;

public class CardIDTests
{
    [Fact]
    public void Gold_and_standard_copies_are_different_keys()
    {
        var owned = new Dictionary<CardID, int> { [new(7, false)] = 2, [new(7, true)] = 1 };

        Assert.Equal(1, owned[new CardID(7, true)]);
        Assert.True(new CardID(7, true) != new CardID(7, false));
        Assert.False(new CardID(7, false).Equals((object)7));
    }

    [Fact]
    public void A_card_key_is_sent_as_its_id_and_gold_flag()
    {
        var read = new CardID();
        read.DeseralizeData(new object[] { 5, true, 99 });

        Assert.Equal(new CardID(5, true), read);
        Assert.Equal([42, true], new CardID(42, true).SeralizeData());
    }

    public static TheoryData<object?, Type> InvalidData => new()
    {
        { "5", typeof(ArgumentNullException) },
        { new object[] { 5 }, typeof(IndexOutOfRangeException) },
        { new object[] { "5", true }, typeof(InvalidCastException) },
        { new object?[] { 5, null }, typeof(NullReferenceException) },
    };

    [Theory, MemberData(nameof(InvalidData))]
    public void Reading_a_card_key_from_invalid_data_throws(object? data, Type error) =>
        Assert.Throws(error, () => new CardID().DeseralizeData(data));
}
