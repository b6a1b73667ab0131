/*
 * Turns an outcome into what fits on a portrait: a short text with its colour, an optional icon
 * beside the number, and icons for everything else. StatChanges is the shared basis: its first
 * item supplies the number, its icon and its colour, and the later items become extra icons.
 * SeparateChanges splits an outcome with several kinds of change into outcomes that can each be
 * shown alone.
 */
namespace Korvu.Game.Screens.Battle.History;

/// <summary>Shows how an action has changed a card or hero, as a number and icons.</summary>
static class OutcomeDisplay
{
    const string LossColorCode = "#FF6A5A", GainColorCode = "#A8F07A", NeutralColorCode = "#D8CCD0";

    static readonly Color LossColor = Color.Parse(LossColorCode), GainColor = Color.Parse(GainColorCode),
        NeutralColor = Color.Parse(NeutralColorCode);

    /// <summary>
    /// A temporary change is neutral whatever its sign. The format writes a sign for gains too, so
    /// 2 becomes "+2".
    /// </summary>
    static string FormatChange(int change, bool isTemporary = false)
    {
        var colorCode = isTemporary ? NeutralColorCode : change < 0 ? LossColorCode : GainColorCode;
        return $"<color={colorCode}>{change:+0;-0}</color>";
    }

    extension(Outcome outcome)
    {
        // The first match wins, so a destroyed card shows "KO" even if its attack or life changed
        // too. Attack 2 and life -1 give "+2/-1". In the last case, the empty third section of the
        // format makes a zero invisible, for example if only keywords changed.
        public string ShortText => outcome switch
        {
            { IsDestroyedByEffect: true } => "KO",
            { HasAvoidedDamage: true } => "0",
            { ActionChangedNothing: true } => "=",
            { ChangesAttackAndLife: true } => $"{outcome.attack:+0;-0}/{outcome.life:+0;-0}",
            _ => $"{outcome.StatChanges.FirstOrDefault().Amount:+0;-0;#}",
        };

        bool ChangesAttackAndLife => outcome is { attack: not 0, life: not 0 };

        // Attack and life must stay first: IconsOfOtherChanges skips two items if the text shows
        // both, otherwise one. If nothing changed, FirstOrDefault yields an amount of 0 and no
        // icon.
        IEnumerable<(int Amount, Sprite Icon)> StatChanges =>
            new (int Amount, Sprite Icon)[]
            {
                (outcome.attack, Badges.AttackChange), (outcome.life, Badges.LifeChange),
                (outcome.armour, Badges.ArmourChange), (outcome.cards, Badges.HandSizeChange),
                (outcome.mana, Badges.ManaChange),
            }.Where(static change => change.Amount != 0);

        public IEnumerable<Outcome> SeparateChanges
        {
            get
            {
                // A card that was added or removed, or that got a delayed effect, stays one
                // outcome.
                if (outcome.addOrRemove != AddOrRemove.None || outcome.AddedDelayedEffect)
                    return [outcome];
                // The first part keeps attack, life, keywords and the rest. Attack +1, armour +3
                // and mana -1 thus become three outcomes.
                Outcome[] parts =
                [
                    outcome with { armour = 0, cards = 0, mana = 0 }, new(outcome.target, armour: outcome.armour),
                    new(outcome.target, cards: outcome.cards), new(outcome.target, mana: outcome.mana),
                ];
                // Avoided damage changes no number but is still worth showing, so that part is
                // kept.
                var changes = parts.Where(static part => !part.IsTargetUnchanged || part.HasAvoidedDamage).ToList();
                return changes.Count > 1 ? changes : [outcome];
            }
        }

        /// <summary>Null if the number needs no icon, as for damage.</summary>
        public Sprite? NumberIcon =>
            outcome.IsDestroyedByEffect || outcome.ChangesAttackAndLife || outcome.life < 0 ? null
            : outcome.StatChanges.FirstOrDefault().Icon;

        /// <summary>Icons for the changes that the number does not show.</summary>
        public IEnumerable<Sprite> IconsOfOtherChanges =>
        [
            .. outcome.GainedKeywords.Select(static keyword => Badges.KeywordChange(keyword, isLost: false)),
            .. outcome.LostKeywords.Select(static keyword => Badges.KeywordChange(keyword, isLost: true)),
            .. outcome.HasLostAllAbilities ? [Badges.LostAbilities] : Array.Empty<Sprite>(),
            .. outcome.AddedDelayedEffect ? [Badges.DelayedEffect] : Array.Empty<Sprite>(),
            .. outcome.WasCreatedInHand ? [Badges.HandSizeChange] : Array.Empty<Sprite>(),
            .. outcome.StatChanges.Skip(outcome.ChangesAttackAndLife ? 2 : 1).Select(static change => change.Icon),
        ];

        public void WriteTo(UILocLabelTextMesh label)
        {
            // Markup is needed only if the halves differ in colour, as in "+2/-1". For "-1/-1",
            // the colour of the label is enough.
            var hasTwoColors = outcome is { IsDestroyedByEffect: false, ChangesAttackAndLife: true }
                && (outcome.IsAttackChangeTemporary || outcome.attack > 0 != outcome.life > 0);
            label.SetTextDirectly(hasTwoColors
                ? $"{FormatChange(outcome.attack, outcome.IsAttackChangeTemporary)}/{FormatChange(outcome.life)}"
                : outcome.ShortText, _hasMarkup: hasTwoColors);
            // Neutral cases are tested first, so a temporary loss of attack alone is not shown in
            // the loss colour.
            label.TextColour = outcome.HasAvoidedDamage || outcome.ActionChangedNothing
                || outcome is { IsAttackChangeTemporary: true, life: 0 } ? NeutralColor
                : outcome.IsDestroyedByEffect || outcome.life < 0
                    || outcome.StatChanges.FirstOrDefault().Amount < 0 ? LossColor : GainColor;
        }
    }

    extension(IReadOnlyList<Image> images)
    {
        public void Show(IEnumerable<Sprite> icons)
        {
            using var nextIcon = icons.GetEnumerator();
            foreach (var image in images)
            {
                // Advances once per image: surplus images are hidden, and surplus icons are
                // dropped.
                var isUsed = nextIcon.MoveNext();
                image.Object.SetActive(isUsed);
                if (isUsed)
                    image.Sprite = nextIcon.Current;
            }
        }
    }
}
