namespace Korvu.Rules.Tests;

public class StatTests
{
    /// <summary>
    /// Adds the modifiers to a base value of 2. With `baseZero`, the sum becomes 0 each time a modifier makes it
    /// negative.
    /// </summary>
    [Theory]
    [InlineData(true, new[] { -3, 2 }, 2)]
    [InlineData(true, new[] { 2, -3 }, 1)]
    [InlineData(false, new[] { -3, 2 }, 1)]
    [InlineData(false, new[] { 20 }, 10)]
    [InlineData(false, new[] { -20 }, 0)]
    public void Modifiers_apply_in_order_and_within_the_limits(bool baseZero, int[] modifiers, int expected)
    {
        var stat = new Stat { maxValue = 10, baseZero = baseZero, baseValue = 2 };
        foreach (var value in modifiers) stat.AddModifier(new StatModifier(value, 0, 0, false), true);
        Assert.Equal(expected, stat.effectiveValue);
    }

    [Fact]
    public void A_modifier_starts_after_its_delay_and_ends_after_its_duration()
    {
        var stat = new Stat { maxValue = 10, baseValue = 5 };
        stat.AddModifier(new StatModifier(2, duration: 2, delay: 1, fromAura: false), false);
        stat.AddModifier(new StatModifier(1, StatModifier.PERMANENT, delay: 2, fromAura: false), false);
        var reportedOldValues = new List<int>();
        stat.onValueChanged += (old, _, _) => reportedOldValues.Add(old);

        var values = new List<int>();
        for (var turn = 0; turn < 4; turn++)
        {
            values.Add(stat.effectiveValue);
            stat.OnEndTurn();
        }

        Assert.Equal([5, 7, 8, 6], values);
        Assert.Equal([5, 7, 8], reportedOldValues);
    }

    [Fact]
    public void Modifier_ids_are_reused_but_indexes_are_not()
    {
        var stat = new Stat { maxValue = 10 };
        StatModifier first = new(1, 0, 0, false), second = new(1, 0, 0, false), third = new(1, 0, 0, false);
        stat.AddModifier(first, false);
        stat.AddModifier(second, false);
        stat.RemoveModifier(first.id, false);
        stat.AddModifier(third, false);

        Assert.Equal((0, 3), (third.id, third.index));
        Assert.True(stat.HasModifier(third));
        Assert.False(stat.HasModifier(first));
    }

    [Fact]
    public void Damage_below_the_minimum_has_to_be_healed_first()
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

    /// <summary>The player has 10 Mana, which is the maximum, and a bonus of 2 Mana.</summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(3, 7)]
    [InlineData(10, 0)]
    public void Mana_above_the_maximum_cannot_be_spent(int price, int manaLeft)
    {
        var mana = new Stat { maxValue = 10, baseValue = 10 };
        mana.AddModifier(new StatModifier(2, 0, 0, false), true);
        mana.Pay(price);
        Assert.Equal(manaLeft, mana.effectiveValue);
        mana.Pay(0);
        Assert.Equal(manaLeft, mana.effectiveValue);
    }
}
