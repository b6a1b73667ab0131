namespace Korvu.Rules.Tests;

public class StatTests
{
    [Theory]
    [InlineData(true, new[] { -1, 2 }, 2)]
    [InlineData(true, new[] { 2, -1 }, 1)]
    [InlineData(false, new[] { -1, 2 }, 1)]
    public void With_baseZero_a_negative_sum_becomes_0_before_the_next_modifier_is_added(
        bool baseZero, int[] modifiers, int expected)
    {
        var stat = new Stat { maxValue = 10, baseZero = baseZero };
        foreach (var modifier in modifiers)
            stat.AddModifier(CreatePermanentModifier(modifier), invokeUpdate: true);
        Assert.Equal(expected, stat.effectiveValue);
    }

    [Theory]
    [InlineData(20, 10)]
    [InlineData(-20, 0)]
    public void The_effective_value_stays_between_minimum_and_maximum(int modifier, int expected)
    {
        var stat = new Stat { maxValue = 10, baseValue = 2 };
        stat.AddModifier(CreatePermanentModifier(modifier), invokeUpdate: true);
        Assert.Equal(expected, stat.effectiveValue);
    }

    [Fact]
    public void A_modifier_starts_after_its_delay_and_ends_after_its_duration_and_both_are_reported()
    {
        var stat = new Stat { maxValue = 10, baseValue = 5 };
        stat.AddModifier(new StatModifier(2, duration: 2, delay: 1, fromAura: false), invokeUpdate: false);
        stat.AddModifier(new StatModifier(1, StatModifier.PERMANENT, delay: 2, fromAura: false), invokeUpdate: false);
        var reportedOldValues = new List<int>();
        stat.onValueChanged += (old, _, _) => reportedOldValues.Add(old);

        var effectiveValues = new List<int>();
        for (var turn = 0; turn < 4; turn++)
        {
            effectiveValues.Add(stat.effectiveValue);
            stat.OnEndTurn();
        }

        Assert.Equal([5, 7, 8, 6], effectiveValues);
        Assert.Equal([5, 7, 8], reportedOldValues);
    }

    [Fact]
    public void A_new_modifier_gets_the_id_of_a_removed_one_but_not_its_index()
    {
        var stat = new Stat { maxValue = 10 };
        var first = CreatePermanentModifier(1);
        var second = CreatePermanentModifier(1);
        var third = CreatePermanentModifier(1);
        stat.AddModifier(first, invokeUpdate: false);
        stat.AddModifier(second, invokeUpdate: false);
        stat.RemoveModifier(first.id, invokeUpdate: false);
        stat.AddModifier(third, invokeUpdate: false);

        Assert.Equal((0, 3), (third.id, third.index));
        Assert.True(stat.HasModifier(third));
        Assert.False(stat.HasModifier(first));
    }

    [Fact]
    public void The_base_value_can_be_negative_but_the_effective_value_cannot()
    {
        var stat = new Stat { maxValue = 10, baseValue = 3 };
        stat.baseValue -= 5;
        stat.baseValue += 1;
        Assert.Equal((-1, 0), (stat.baseValue, stat.effectiveValue));
    }

    [Fact]
    public void The_base_value_never_exceeds_the_maximum()
    {
        var stat = new Stat { maxValue = 10, baseValue = 3 };
        stat.baseValue = 12;
        Assert.Equal(10, stat.baseValue);
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(3, 7)]
    [InlineData(10, 0)]
    public void Mana_above_the_maximum_cannot_be_spent(int price, int manaLeft)
    {
        var mana = new Stat { maxValue = 10, baseValue = 10 };
        mana.AddModifier(CreatePermanentModifier(2), invokeUpdate: true);
        mana.Pay(price);
        Assert.Equal(manaLeft, mana.effectiveValue);
        // The first payment has also removed the 2 mana above the maximum. The second one must not remove them again.
        mana.Pay(0);
        Assert.Equal(manaLeft, mana.effectiveValue);
    }

    static StatModifier CreatePermanentModifier(int value) =>
        new(value, StatModifier.PERMANENT, delay: 0, fromAura: false);
}
