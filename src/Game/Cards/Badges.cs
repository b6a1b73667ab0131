using System.Collections.Concurrent;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Cards;

/// <summary>The small symbols around a fighter on the board and in the history of the match.</summary>
static class Badges
{
    const float StatSize = 112, KeywordSize = 104, HistoryBadgeSize = 68;

    static readonly ConcurrentDictionary<(string Name, bool IsGold), Sprite> Sprites = [];

    /// <summary>
    /// The icon for each trigger. A trigger is the event that activates an ability. The first icon is for all triggers
    /// that are not listed.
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
        GetOrPaint("attack", isGold, StatSize, (canvas, center) => Emblems.PaintAttack(canvas, center));

    public static Sprite Life(bool isGold) =>
        GetOrPaint("life", isGold, StatSize, (canvas, center) => Emblems.PaintLife(canvas, center));

    /// <summary>The background of the number that shows how much life a fighter has lost.</summary>
    public static Sprite Damage =>
        GetOrPaint("damage", false, 220, (canvas, center) => Emblems.PaintBurst(canvas, center, 104, new(240, 66, 54)));

    /// <summary>The background of the number that shows how much life a fighter has gained.</summary>
    public static Sprite Healing =>
        GetOrPaint("healing", false, 220,
            (canvas, center) => Emblems.PaintBurst(canvas, center, 104, new(84, 200, 92)));

    /// <summary>Whether a keyword has a badge. Special states such as sleep have none.</summary>
    public static bool HasBadge(CardPassivesEnum keyword) => keyword > 0;

    public static Sprite Keyword(CardPassivesEnum keyword, bool isGold)
    {
        var (color, icon) = KeywordLook.Get(keyword);
        return GetOrPaint(icon, isGold, KeywordSize,
            (canvas, center) =>
                Emblems.PaintBadge(canvas, center, KeywordSize * 0.44f, icon, color, isGold, inkWidth: 3));
    }

    public static Sprite Trigger(string trigger)
    {
        var icon = Array.Find(TriggerIcons, entry => entry.Triggers.Contains(trigger)).Icon ?? TriggerIcons[0].Icon;
        return GetOrPaint($"trigger {icon}", false, KeywordSize, (canvas, center) =>
            Emblems.PaintBadge(canvas, center, KeywordSize * 0.36f, icon, Palette.Plum.ToSkia(), false, inkWidth: 3));
    }

    // The following symbols show in the history what has changed.

    public static Sprite KeywordChange(CardPassivesEnum keyword, bool isLost)
    {
        var (color, icon) = KeywordLook.Get(keyword);
        return HistoryBadge(icon, color, isLost);
    }

    public static Sprite HandSizeChange => GetOrPaint("hand", false, StatSize, (canvas, center) =>
    {
        foreach (var angle in (ReadOnlySpan<float>)[-14, 8])
        {
            canvas.Save();
            canvas.RotateDegrees(angle, center.X, center.Y + 40);
            Emblems.PaintCardBack(canvas, center);
            canvas.Restore();
        }
    });

    public static Sprite AttackChange => Attack(isGold: false);

    public static Sprite LifeChange => Life(isGold: false);

    public static Sprite ArmourChange => GetOrPaint("armour", false, StatSize, Emblems.PaintDurability);

    public static Sprite ManaChange => GetOrPaint("barks", false, StatSize, Emblems.PaintCost);

    public static Sprite ContinuingEffect => HistoryBadge("sands-of-time", Palette.Violet.ToSkia(), isLost: false);

    public static Sprite LostAbilities => HistoryBadge(TriggerIcons[0].Icon, Palette.Blue.ToSkia(), isLost: true);

    static Sprite HistoryBadge(string icon, SKColor color, bool isLost) =>
        GetOrPaint($"{icon} {isLost}", false, HistoryBadgeSize, (canvas, center) =>
        {
            const float radius = HistoryBadgeSize * 0.44f;
            Emblems.PaintBadge(canvas, center, radius, icon,
                isLost ? color.Mix(new(128, 122, 130), 0.5f) : color, false);
            if (isLost)
            {
                const float halfLength = radius * 0.8f;
                using var line =
                    Skia.Line(new(center.X - halfLength, center.Y + halfLength),
                        new(center.X + halfLength, center.Y - halfLength));
                canvas.DrawStrikeOut(line);
            }
        });

    static Sprite GetOrPaint(string name, bool isGold, float size, Action<SKCanvas, SKPoint> paint) =>
        Sprites.GetOrAdd((name, isGold), _ => new Sprite(size, size, canvas => paint(canvas, new(size / 2, size / 2))));
}
