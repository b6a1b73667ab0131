/*
 * Checks helpers that work on plain values: text hashes, shuffling, formatted durations, arrays
 * and stored dates. Each test calls one kind of helper and compares its result with fixed values,
 * so the tests share no state and need no world.
 */
using Korvu.Utilities;
using Quorvell;

namespace Korvu.Framework.Tests.Utilities;

public class HelpersTests
{
    /// <summary>
    /// The numbers are fixed, unlike those of string.GetHashCode, which differ from one process to
    /// the next in .NET.
    /// </summary>
    [Theory]
    [InlineData("", 757602046)]
    [InlineData("abc", 536991770)]
    public void The_hash_of_a_text_is_always_the_same(string text, int hash) =>
        Assert.Equal(hash, Helpers.GetStringHashCode(text));

    [Fact]
    public void Shuffling_moves_every_element_to_another_position()
    {
        List<string> letters = ["a", "b", "c"];
        Helpers.Shuffle(letters);
        // Shuffle never moves the first element to the end, so only one order is possible.
        Assert.Equal(["c", "a", "b"], letters);
    }

    [Fact]
    public void A_shuffled_list_has_the_same_elements_in_another_order()
    {
        // Sorting the shuffled numbers must give 0 to 19 again, so none is lost or doubled.
        var numbers = Enumerable.Range(0, 20).ToList();
        Helpers.Shuffle(numbers);
        Assert.Equal(Enumerable.Range(0, 20), numbers.Order());
        Assert.NotEqual(0, numbers[0]);
    }

    /// <summary>
    /// The last case is 1 day, 0 hours, 2 minutes and 5 seconds. The digital text alone shows the 2
    /// minutes, and the 5 seconds appear nowhere.
    /// </summary>
    [Theory]
    [InlineData(59, "59s", " 0: 0H", " 0H    0M")]
    // " 1: 0H" stands for 1 hour and 0 minutes.
    [InlineData(3600, "01h 00m", " 1: 0H", " 1H :  0M")]
    [InlineData(86400 + 125, " 1D  0H", " 1D  0H", " 1D  0H    2M")]
    public void Durations_are_formatted_in_three_ways(
        int seconds, string dynamicText, string displayText, string digitalText)
    {
        var duration = TimeSpan.FromSeconds(seconds);
        Assert.Equal(dynamicText, Helpers.TimeToDynamicString(duration));
        Assert.Equal(displayText, Helpers.TimeToDisplayString(duration));
        Assert.Equal(digitalText, Helpers.TimeToDigitalOutputString(duration));
    }

    [Fact]
    public void Only_the_first_equal_element_is_removed_from_an_array() =>
        Assert.Equal([2, 1], Helpers.Remove([1, 2, 1], 1));

    [Fact]
    public void Removing_a_missing_element_returns_the_same_array()
    {
        // Without a match no copy is made, so a caller may get its own array back.
        int[] array = [1, 2, 1];
        Assert.Same(array, Helpers.Remove(array, 3));
    }

    [Fact]
    public void Removing_an_element_from_null_returns_an_empty_array() => Assert.Empty(Helpers.Remove(null, 3));

    [Fact]
    public void Numbers_in_an_array_can_be_converted_to_texts() =>
        Assert.Equal(["1", "2"], Helpers.ArrayCast<string, int>([1, 2]));

    [Fact]
    public void An_empty_stored_date_is_the_earliest_possible_date() =>
        Assert.Equal(DateTime.MinValue, new SerializableDateUTC().Date);

    [Fact]
    public void A_stored_date_has_no_time_of_day()
    {
        // One minute before midnight still gives 31 December, so the time is cut off, not rounded.
        SerializableDateUTC storedDate = new DateTime(2023, 12, 31, 23, 59, 0);
        Assert.Equal(new DateTime(2023, 12, 31, 0, 0, 0, DateTimeKind.Utc), storedDate.Date);
    }
}
