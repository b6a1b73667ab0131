namespace Korvu.Game.Screens.Battle.History;

/// <summary>Shows how an action has changed a card or hero, as a number and a few icons.</summary>
static class OutcomeText
{
    const string LossColorCode = "#FF6A5A", GainColorCode = "#A8F07A", NeutralColorCode = "#D8CCD0";

    static readonly Color LossColor = Color.Parse(LossColorCode), GainColor = Color.Parse(GainColorCode),
        NeutralColor = Color.Parse(NeutralColorCode);

    static string FormatChange(int change, bool isTemporary = false)
    {
        var colorCode = isTemporary ? NeutralColorCode : change < 0 ? LossColorCode : GainColorCode;
        return $"<color={colorCode}>{change:+0;-0}</color>";
    }

    extension(Outcome outcome)
    {
        /// <summary>For example "+1/+1" if attack and life have changed, or "+1" if one of them has.</summary>
        public string Text => outcome switch
        {
            { IsDestroyedByEffect: true } => "KO",
            { HasAvoidedDamage: true } => "0",
            { IsUnchangedTarget: true } => "=",
            { attack: not 0, life: not 0 } => $"{outcome.attack:+0;-0}/{outcome.life:+0;-0}",
            _ => $"{outcome.Number:+0;-0;#}",
        };

        int Number => outcome.HasAttackOrLife ? outcome.attack + outcome.life
            : outcome.HeroNumbers.FirstOrDefault().Change;

        bool HasAttackOrLife => outcome.attack != 0 || outcome.life != 0;

        /// <summary>The changes of a hero's armour, hand and mana, with their icons.</summary>
        IEnumerable<(int Change, Sprite Icon)> HeroNumbers =>
            new[] { (outcome.armour, Badges.ArmourChange), (outcome.cards, Badges.HandSizeChange),
                (outcome.mana, Badges.ManaChange) }
                .Where(static number => number.Item1 != 0);

        /// <summary>
        /// A portrait has room for one number. If several numbers of a hero have changed, the hero appears once for
        /// each.
        /// </summary>
        public IEnumerable<Outcome> OutcomesForPortraits
        {
            get
            {
                Outcome[] heroOutcomes = [new(outcome.target, armour: outcome.armour),
                    new(outcome.target, cards: outcome.cards),
                    new(outcome.target, mana: outcome.mana)];
                var remaining = outcome with { armour = 0, cards = 0, mana = 0 };
                Outcome[] parts = [.. remaining.IsEmpty && !remaining.HasAvoidedDamage ? Array.Empty<Outcome>()
                    : [remaining], .. heroOutcomes.Where(static part => !part.IsEmpty)];
                return outcome.cardChange != CardChange.None || outcome.HasDelayedChange
                    || parts.Length < 2 ? [outcome] : parts;
            }
        }

        /// <summary>Shows what the number counts, for example armour. Null if that is clear, as for damage.</summary>
        public Sprite? NumberIcon => outcome switch
        {
            { IsDestroyedByEffect: true } or { attack: not 0, life: not 0 } or { life: < 0 } => null,
            { attack: not 0 } => Badges.AttackChange,
            { life: > 0 } => Badges.LifeChange,
            _ => outcome.HeroNumbers.FirstOrDefault().Icon,
        };

        /// <summary>The icons for all changes that the number does not show.</summary>
        public IEnumerable<Sprite> OtherIcons =>
        [
            .. outcome.GainedKeywords.Select(static keyword => Badges.KeywordChange(keyword, isLost: false)),
            .. outcome.LostKeywords.Select(static keyword => Badges.KeywordChange(keyword, isLost: true)),
            .. outcome.IsPurified ? [Badges.LostAbilities] : Array.Empty<Sprite>(),
            .. outcome.HasDelayedChange ? [Badges.ContinuingEffect] : Array.Empty<Sprite>(),
            .. outcome.IsNewInHand ? [Badges.HandSizeChange] : Array.Empty<Sprite>(),
            .. outcome.HeroNumbers.Skip(outcome.HasAttackOrLife ? 0 : 1).Select(static number => number.Icon),
        ];

        public void WriteTo(UILocLabelTextMesh label)
        {
            var hasTwoColors = outcome is { IsDestroyedByEffect: false, attack: not 0, life: not 0 }
                && (outcome.IsAttackTemporary || outcome.attack > 0 != outcome.life > 0);
            label.SetTextDirectly(hasTwoColors
                ? $"{FormatChange(outcome.attack, outcome.IsAttackTemporary)}/{FormatChange(outcome.life)}"
                : outcome.Text, _hasMarkup: hasTwoColors);
            label.TextColour = outcome.HasAvoidedDamage || outcome.IsUnchangedTarget
                || outcome is { IsAttackTemporary: true, life: 0 } ? NeutralColor
                : outcome.IsDestroyedByEffect || outcome.life < 0 || outcome.attack < 0
                    || outcome.Number < 0 ? LossColor : GainColor;
        }
    }

    extension(IReadOnlyList<Image> images)
    {
        /// <summary>Shows as many icons as there are images, and hides the remaining images.</summary>
        public void Show(IEnumerable<Sprite> icons)
        {
            using var next = icons.GetEnumerator();
            foreach (var image in images)
            {
                var isUsed = next.MoveNext();
                image.Object.SetActive(isUsed);
                if (isUsed)
                    image.Sprite = next.Current;
            }
        }
    }
}
