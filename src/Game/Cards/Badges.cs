using System.Collections.Concurrent;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Cards;

/// <summary>The small pictures around a fighter on the board, each painted once.</summary>
static class Badges
{
    const float Stat = 112, Word = 104, Small = 68;

    static readonly ConcurrentDictionary<(string Icon, bool IsGold), Sprite> Painted = [];

    /// <summary>What fires an ability, by the names of triggers; the first sign stands for all others.</summary>
    static readonly (string Icon, string[] Triggers)[] TriggerIcons =
    [
        ("star-formation", []),
        ("tombstone", ["OnDeath"]),
        ("aura", ["WhileActive"]),
        ("crossed-swords", ["OnAttack", "Deathblow"]),
        ("enrage", ["Frenzy", "Enrage", "OnDamaged", "OnCardAttacked", "OnKavomariAttacked"]),
        ("magic-swirl", ["Spellburst", "Imbue", "Inspire", "OnPowercast", "OnEnemySpell"]),
        ("card-draw", ["OnDraw", "OnCardDrawn"]),
        ("megaphone", ["OnRecruit", "OnEnemyRecruit"]),
    ];

    public static Sprite Attack(bool isGold) => Of("attack", isGold, Stat, (canvas, center) => Emblems.Attack(canvas, center));

    public static Sprite Life(bool isGold) => Of("life", isGold, Stat, (canvas, center) => Emblems.Life(canvas, center));

    /// <summary>What stands behind a number that pops up.</summary>
    public static Sprite Damage => Of("damage", false, 220, (canvas, center) => Emblems.Burst(canvas, center, 104, new(240, 66, 54)));

    public static Sprite Healing => Of("healing", false, 220, (canvas, center) => Emblems.Burst(canvas, center, 104, new(84, 200, 92)));

    /// <summary>States such as sleep are shown in other ways.</summary>
    public static bool Has(CardPassivesEnum keyword) => keyword > 0;

    public static Sprite Keyword(CardPassivesEnum keyword, bool isGold)
    {
        var (color, icon) = KeywordLook.Of(keyword);
        // As small as it is shown, only a silhouette with a dark edge stands out from its disc.
        return Of(icon, isGold, Word, (canvas, center) => Emblems.Badge(canvas, center, Word * 0.44f, icon, color, isGold, ink: 3));
    }

    /// <summary>Tells in the history that somebody has a keyword now, or has it no more.</summary>
    public static Sprite Change(CardPassivesEnum keyword, bool isLost)
    {
        var (color, icon) = KeywordLook.Of(keyword);
        return Change(icon, color, isLost);
    }

    /// <summary>Stands in the history behind the number of cards that a hand has won or lost.</summary>
    public static Sprite ChangeOfHand => Of("hand", false, Stat, (canvas, center) =>
    {
        foreach (var angle in (ReadOnlySpan<float>)[-14, 8])
        {
            canvas.Save();
            canvas.RotateDegrees(angle, center.X, center.Y + 40);
            Emblems.Card(canvas, center);
            canvas.Restore();
        }
    });

    public static Sprite ChangeOfAttack => Attack(isGold: false);

    public static Sprite ChangeOfLife => Life(isGold: false);

    public static Sprite ChangeOfArmour => Of("armour", false, Stat, Emblems.Durability);

    public static Sprite ChangeOfBarks => Of("barks", false, Stat, Emblems.Cost);

    /// <summary>More comes of it in some turns.</summary>
    public static Sprite Later => Change("sands-of-time", Dyes.Violet.ToSkia(), isLost: false);

    /// <summary>Somebody has no abilities any more.</summary>
    public static Sprite LostAbilities => Change(TriggerIcons[0].Icon, Dyes.Blue.ToSkia(), isLost: true);

    public static Sprite Trigger(string trigger)
    {
        var icon = Array.Find(TriggerIcons, known => known.Triggers.Contains(trigger)).Icon ?? TriggerIcons[0].Icon;
        return Of(icon, false, Small, (canvas, center) =>
            Emblems.Badge(canvas, center, Small * 0.42f, icon, Brush.Cream.Shade(0.6f), false));
    }

    static Sprite Change(string icon, SKColor color, bool isLost) => Of($"{icon} {isLost}", false, Small, (canvas, center) =>
    {
        const float radius = Small * 0.44f;
        Emblems.Badge(canvas, center, radius, icon, isLost ? color.Mix(new(128, 122, 130), 0.5f) : color, false);
        if (isLost)
        {
            const float reach = radius * 0.8f;
            using var line = Craft.Line(new(center.X - reach, center.Y + reach), new(center.X + reach, center.Y - reach));
            canvas.StrikeOut(line);
        }
    });

    static Sprite Of(string name, bool isGold, float size, Action<SKCanvas, SKPoint> paint) =>
        Painted.GetOrAdd((name, isGold), _ => new Sprite(size, size, canvas => paint(canvas, new(size / 2, size / 2))));
}
