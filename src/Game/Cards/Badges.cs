using System.Collections.Concurrent;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Cards;

/// <summary>The small symbols around a fighter on the board. Each is painted once.</summary>
static class Badges
{
    const float Stat = 112, Word = 104, Small = 68;

    static readonly ConcurrentDictionary<(string Icon, bool IsGold), Sprite> Painted = [];

    /// <summary>
    /// The symbols for triggers, by the triggers' names. The first one is also used for all triggers that are not
    /// listed.
    /// </summary>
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

    public static Sprite Attack(bool isGold) =>
        Of("attack", isGold, Stat, (canvas, center) => Emblems.Attack(canvas, center));

    public static Sprite Life(bool isGold) =>
        Of("life", isGold, Stat, (canvas, center) => Emblems.Life(canvas, center));

    /// <summary>The background of a number that pops up.</summary>
    public static Sprite Damage =>
        Of("damage", false, 220, (canvas, center) => Emblems.Burst(canvas, center, 104, new(240, 66, 54)));

    public static Sprite Healing =>
        Of("healing", false, 220, (canvas, center) => Emblems.Burst(canvas, center, 104, new(84, 200, 92)));

    /// <summary>Special states such as sleep have no badge.</summary>
    public static bool Has(CardPassivesEnum keyword) => keyword > 0;

    public static Sprite Keyword(CardPassivesEnum keyword, bool isGold)
    {
        var (color, icon) = KeywordLook.Of(keyword);
        // At this small size, only a silhouette with a dark edge stands out from its disc.
        return Of(icon, isGold, Word,
            (canvas, center) => Emblems.Badge(canvas, center, Word * 0.44f, icon, color, isGold, ink: 3));
    }

    /// <summary>Shows in the history that somebody has gained or lost a keyword.</summary>
    public static Sprite Change(CardPassivesEnum keyword, bool isLost)
    {
        var (color, icon) = KeywordLook.Of(keyword);
        return Change(icon, color, isLost);
    }

    /// <summary>Shows in the history that the number of cards in a hand has changed.</summary>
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

    /// <summary>Shows in the history that an effect will continue in later turns.</summary>
    public static Sprite Later => Change("sands-of-time", Dyes.Violet.ToSkia(), isLost: false);

    /// <summary>Shows in the history that somebody has lost all abilities.</summary>
    public static Sprite LostAbilities => Change(TriggerIcons[0].Icon, Dyes.Blue.ToSkia(), isLost: true);

    public static Sprite Trigger(string trigger)
    {
        var icon = Array.Find(TriggerIcons, known => known.Triggers.Contains(trigger)).Icon ?? TriggerIcons[0].Icon;
        return Of($"trigger {icon}", false, Word, (canvas, center) =>
            Emblems.Badge(canvas, center, Word * 0.36f, icon, Dyes.Plum.ToSkia(), false, ink: 3));
    }

    static Sprite Change(string icon, SKColor color, bool isLost) =>
        Of($"{icon} {isLost}", false, Small, (canvas, center) =>
        {
            const float radius = Small * 0.44f;
            Emblems.Badge(canvas, center, radius, icon, isLost ? color.Mix(new(128, 122, 130), 0.5f) : color, false);
            if (isLost)
            {
                const float reach = radius * 0.8f;
                using var line =
                    Craft.Line(new(center.X - reach, center.Y + reach), new(center.X + reach, center.Y - reach));
                canvas.StrikeOut(line);
            }
        });

    static Sprite Of(string name, bool isGold, float size, Action<SKCanvas, SKPoint> paint) =>
        Painted.GetOrAdd((name, isGold), _ => new Sprite(size, size, canvas => paint(canvas, new(size / 2, size / 2))));
}
