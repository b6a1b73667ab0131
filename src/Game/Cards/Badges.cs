/*
 * Supplies the badge sprites for fighters and the match history, and keeps them for reuse. The
 * sprite members choose a name, a size and a paint callback, and lead directly or through a helper
 * to GetOrPaint, which stores one sprite per name and gold flag in Sprites. A new badge needs a
 * name that no other look uses.
 */
using System.Collections.Concurrent;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Cards;

/// <summary>Symbols on fighters, and symbols with which the match history shows what has changed.</summary>
static class Badges
{
    const float StatBadgeSize = 112, KeywordBadgeSize = 104, HistoryBadgeSize = 68;

    /// <summary>
    /// Size and colour are not part of the key: callers with the same name and gold flag share the
    /// sprite created for the first of them.
    /// </summary>
    static readonly ConcurrentDictionary<(string Name, bool IsGold), Sprite> Sprites = [];

    /// <summary>The first icon is for all triggers that are not listed.</summary>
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
        GetOrPaint("attack", isGold, StatBadgeSize, (canvas, center) => Emblems.PaintAttack(canvas, center));

    public static Sprite Life(bool isGold) =>
        GetOrPaint("life", isGold, StatBadgeSize, (canvas, center) => Emblems.PaintLife(canvas, center));

    public static Sprite Damage => GetOrPaint("damage", isGold: false, size: 220,
        (canvas, center) => Emblems.PaintBurst(canvas, center, radius: 104, new(240, 66, 54)));

    public static Sprite Healing => GetOrPaint("healing", isGold: false, size: 220,
        (canvas, center) => Emblems.PaintBurst(canvas, center, radius: 104, new(84, 200, 92)));

    /// <summary>Special states such as sleep have negative values and no badge.</summary>
    public static bool HasBadge(CardPassivesEnum keyword) => keyword > 0;

    public static Sprite Keyword(CardPassivesEnum keyword, bool isGold)
    {
        var (color, icon) = KeywordLook.Get(keyword);
        return GetOrPaint(icon, isGold, KeywordBadgeSize, (canvas, center) =>
            Emblems.PaintBadge(canvas, center, KeywordBadgeSize * 0.44f, icon, color, isGold, iconOutlineWidth: 3));
    }

    public static Sprite Trigger(string trigger)
    {
        // If no entry lists the trigger, Array.Find returns a default tuple whose Icon is null,
        // and the first entry's icon is used. "Deathblow" gives "crossed-swords", an unlisted name
        // "star-formation".
        var icon = Array.Find(TriggerIcons, entry => entry.Triggers.Contains(trigger)).Icon ?? TriggerIcons[0].Icon;
        // The prefix keeps this smaller, plum badge apart from a keyword badge with the same icon,
        // whose key is the bare icon name.
        return GetOrPaint($"trigger {icon}", isGold: false, KeywordBadgeSize,
            (canvas, center) => Emblems.PaintBadge(
                canvas, center, KeywordBadgeSize * 0.36f, icon, Palette.Plum.ToSkia(),
                isGold: false, iconOutlineWidth: 3));
    }

    public static Sprite KeywordChange(CardPassivesEnum keyword, bool isLost)
    {
        var (color, icon) = KeywordLook.Get(keyword);
        return HistoryBadge(icon, color, isLost);
    }

    public static Sprite HandSizeChange => GetOrPaint("hand", isGold: false, StatBadgeSize, (canvas, center) =>
    {
        // Both cards turn around a point 40 units below the centre, so they fan out like cards in
        // a hand. Restore undoes the first rotation before the second, which would otherwise add
        // to it.
        foreach (var angle in (ReadOnlySpan<float>)[-14, 8])
        {
            canvas.Save();
            canvas.RotateDegrees(angle, center.X, center.Y + 40);
            Emblems.PaintTinyCard(canvas, center);
            canvas.Restore();
        }
    });

    /// <summary>
    /// Shares the sprite of a fighter's plain attack badge, so a change to that badge also shows in
    /// the history.
    /// </summary>
    public static Sprite AttackChange => Attack(isGold: false);

    public static Sprite LifeChange => Life(isGold: false);

    public static Sprite ArmourChange => GetOrPaint("armour", isGold: false, StatBadgeSize, Emblems.PaintShield);

    public static Sprite ManaChange => GetOrPaint("barks", isGold: false, StatBadgeSize, Emblems.PaintCost);

    public static Sprite DelayedEffect => HistoryBadge("sands-of-time", Palette.Violet.ToSkia(), isLost: false);

    /// <summary>
    /// Uses the fallback icon of Trigger, so replacing the first entry of TriggerIcons changes this
    /// badge too.
    /// </summary>
    public static Sprite LostAbilities => HistoryBadge(TriggerIcons[0].Icon, Palette.Blue.ToSkia(), isLost: true);

    /// <summary>
    /// The name contains isLost, so the normal and the struck-out version of an icon are stored
    /// separately, for example as "aura False" and "aura True".
    /// </summary>
    static Sprite HistoryBadge(string icon, SKColor color, bool isLost) =>
        GetOrPaint($"{icon} {isLost}", isGold: false, HistoryBadgeSize, (canvas, center) =>
        {
            const float radius = HistoryBadgeSize * 0.44f;
            var grey = new SKColor(128, 122, 130);
            Emblems.PaintBadge(canvas, center, radius, icon,
                isLost ? color.Mix(grey, 0.5f) : color, isGold: false);
            if (isLost)
            {
                // The radius is 68 * 0.44 = 29.92, so this is about 23.9. The diagonal's ends lie
                // about 33.9 from the centre, slightly outside the circle.
                const float halfLength = radius * 0.8f;
                // Skia's Y axis points down, so the line rises from the lower left to the upper
                // right.
                using var line =
                    Skia.Line(new(center.X - halfLength, center.Y + halfLength),
                        new(center.X + halfLength, center.Y - halfLength));
                canvas.DrawStrikeOut(line);
            }
        });

    /// <summary>
    /// Paints around the middle of a square sprite. Concurrent first calls may each create a
    /// sprite, but GetOrAdd stores one and returns it to all of them.
    /// </summary>
    static Sprite GetOrPaint(string name, bool isGold, float size, Action<SKCanvas, SKPoint> paint) =>
        Sprites.GetOrAdd((name, isGold), _ => new Sprite(size, size, canvas => paint(canvas, new(size / 2, size / 2))));
}
