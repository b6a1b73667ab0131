namespace Korvu.Game.Screens.Battle.History;

/// <summary>Shows how an action has changed a card or hero, as a number and icons.</summary>
static class OutcomeDisplay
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
        public string ShortText => outcome switch
        {
            { IsShownAsKO: true } => "KO",
            { HasAvoidedDamage: true } => "0",
            { ActionChangedNothing: true } => "=",
            { attack: not 0, life: not 0 } => $"{outcome.attack:+0;-0}/{outcome.life:+0;-0}",
            _ => $"{outcome.ShownChange:+0;-0;#}",
        };

        int ShownChange => outcome.HasAttackOrLifeChange ? outcome.attack + outcome.life
            : outcome.HeroOnlyChanges.FirstOrDefault().Change;

        bool HasAttackOrLifeChange => outcome.attack != 0 || outcome.life != 0;

        IEnumerable<(int Change, Sprite Icon)> HeroOnlyChanges =>
            new (int Change, Sprite Icon)[]
            {
                (outcome.armour, Badges.ArmourChange), (outcome.cards, Badges.HandSizeChange),
                (outcome.mana, Badges.ManaChange),
            }.Where(static entry => entry.Change != 0);

        public IEnumerable<Outcome> SeparateChanges
        {
            get
            {
                Outcome[] heroOutcomes = [new(outcome.target, armour: outcome.armour),
                    new(outcome.target, cards: outcome.cards),
                    new(outcome.target, mana: outcome.mana)];
                var otherChanges = outcome with { armour = 0, cards = 0, mana = 0 };
                Outcome[] parts = [.. otherChanges.IsEmpty && !otherChanges.HasAvoidedDamage ? Array.Empty<Outcome>()
                    : [otherChanges], .. heroOutcomes.Where(static part => !part.IsEmpty)];
                var isCardAddedOrRemoved = outcome.addOrRemove != AddOrRemove.None;
                return isCardAddedOrRemoved || outcome.AddedDelayedEffect || parts.Length < 2 ? [outcome] : parts;
            }
        }

        /// <summary>Null if the number needs no icon, as for damage.</summary>
        public Sprite? NumberIcon => outcome switch
        {
            { IsShownAsKO: true } or { attack: not 0, life: not 0 } or { life: < 0 } => null,
            { attack: not 0 } => Badges.AttackChange,
            { life: > 0 } => Badges.LifeChange,
            _ => outcome.HeroOnlyChanges.FirstOrDefault().Icon,
        };

        /// <summary>Icons for the changes that the number does not show.</summary>
        public IEnumerable<Sprite> IconsOfOtherChanges =>
        [
            .. outcome.GainedKeywords.Select(static keyword => Badges.KeywordChange(keyword, isLost: false)),
            .. outcome.LostKeywords.Select(static keyword => Badges.KeywordChange(keyword, isLost: true)),
            .. outcome.IsPurified ? [Badges.LostAbilities] : Array.Empty<Sprite>(),
            .. outcome.AddedDelayedEffect ? [Badges.DelayedEffect] : Array.Empty<Sprite>(),
            .. outcome.WasCreatedInHand ? [Badges.HandSizeChange] : Array.Empty<Sprite>(),
            .. outcome.HeroOnlyChanges.Skip(outcome.HasAttackOrLifeChange ? 0 : 1).Select(static entry => entry.Icon),
        ];

        public void WriteTo(UILocLabelTextMesh label)
        {
            var hasTwoColors = outcome is { IsShownAsKO: false, attack: not 0, life: not 0 }
                && (outcome.IsAttackChangeTemporary || outcome.attack > 0 != outcome.life > 0);
            label.SetTextDirectly(hasTwoColors
                ? $"{FormatChange(outcome.attack, outcome.IsAttackChangeTemporary)}/{FormatChange(outcome.life)}"
                : outcome.ShortText, _hasMarkup: hasTwoColors);
            label.TextColour = outcome.HasAvoidedDamage || outcome.ActionChangedNothing
                || outcome is { IsAttackChangeTemporary: true, life: 0 } ? NeutralColor
                : outcome.IsShownAsKO || outcome.life < 0 || outcome.attack < 0
                    || outcome.ShownChange < 0 ? LossColor : GainColor;
        }
    }

    extension(IReadOnlyList<Image> images)
    {
        public void Show(IEnumerable<Sprite> icons)
        {
            using var nextIcon = icons.GetEnumerator();
            foreach (var image in images)
            {
                var isUsed = nextIcon.MoveNext();
                image.Object.SetActive(isUsed);
                if (isUsed)
                    image.Sprite = nextIcon.Current;
            }
        }
    }
}
