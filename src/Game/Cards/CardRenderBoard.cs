using Korvu.Engine.Text;
using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>Shows a fighter on the board.</summary>
public sealed class CardRenderBoard : CardRender
{
    public Image attackIcon = null!, healthIcon = null!, triggerIcon = null!;
    public TextMesh attackText = null!, healthText = null!;
    public BoardStatChangeController statChangeController = null!;

    internal Canvas StatChangeCanvas = null!;

    internal Canvas NumbersCanvas = null!;

    public RectTransform keywordBadges = null!;
    public SceneObject? highlightBoard;

    internal RawImage[] Glows = [];

    internal Material? ShadowMaterial;

    internal SceneObject AttackerGlow = null!, PossibleTargetGlow = null!, ChosenTargetGlow = null!;

    /// <summary>
    /// Horizontal positions of attack and life, in card widths from the middle: attackOffset and lifeOffset while the
    /// trigger icon is visible, attackInit and lifeInit while the trigger icon is hidden.
    /// </summary>
    public float attackOffset = -0.45f, attackInit = -0.35f, lifeOffset = 0.45f, lifeInit = 0.35f;

    public OverrideFrame overrideFrame = OverrideFrame.None;

    int previousLife, previousAttack;

    public override async Task RenderCard(UI_CardData cardData)
    {
        await base.RenderCard(cardData);
        (attackIcon.Sprite, healthIcon.Sprite) = (Badges.Attack(IsCardGold()), Badges.Life(IsCardGold()));
        if (await images.Show(cardData.Card.currentId, cardData, IsCardGold(), renderType, quality, overrideFrame))
            front.SetActive(true);
        var blurredShape = await CardRenderer.Instance.LoadFighterGlow(cardData.Card.currentId, overrideFrame);
        foreach (var glow in Glows)
            glow.Texture = blurredShape;
        ShadowMaterial?.MainTexture = blurredShape;
    }

    public override void SetLife(int amount, bool displayStatChange, float lerpTime)
    {
        ShowNumber(healthText, previousLife, amount, lerpTime);
        if (displayStatChange && previousLife != 0 && amount != previousLife)
            statChangeController.SetHealth(amount - previousLife);
        previousLife = amount;
    }

    public override void SetAttack(int amount, float lerpTime)
    {
        ShowNumber(attackText, previousAttack, amount, lerpTime);
        previousAttack = amount;
    }

    public override void UpdatePassives(List<CardPassivesEnum> passives)
    {
        foreach (var badge in keywordBadges.Object.Children)
            badge.SetActive(false);
        var shownKeywords = passives.Where(Badges.HasBadge).Distinct().ToList();
        for (var i = 0; i < shownKeywords.Count; i++)
        {
            var badge = i < keywordBadges.Object.Children.Count
                ? keywordBadges.Object.Children[i].Get<Image>()!
                : new SceneObject("Badge", keywordBadges.Object).Add<Image>();
            badge.Sprite = Badges.Keyword(shownKeywords[i], IsCardGold());
            // Further to the left, the badges would seem to belong to the next fighter.
            badge.RectTransform.Place(
                anchor: new(0.5f), position: new(-110, 80 + i * 86), badge.Sprite.Size, pivot: new(0.5f));
            badge.Object.SetActive(true);
        }
    }

    public override void UpdateTriggers(List<string> triggers)
    {
        triggerIcon.Enabled = triggers.Count > 0;
        if (triggerIcon.Enabled)
            triggerIcon.Sprite = Badges.Trigger(triggers[^1]);
        var (attackPosition, lifePosition) = triggerIcon.Enabled ? (attackOffset, lifeOffset) : (attackInit, lifeInit);
        Move(attackIcon, attackPosition);
        Move(attackText, attackPosition);
        Move(healthIcon, lifePosition);
        Move(healthText, lifePosition);

        static void Move(Graphic part, float positionInCardWidths) =>
            part.RectTransform.AnchoredPosition =
                part.RectTransform.AnchoredPosition with { X = positionInCardWidths * BoardFaceLayout.Width };
    }

    public override void EnableHighlight(bool active) => highlightBoard?.SetActive(active);

    public override void SetOverrideFrame(OverrideFrame overrideFrame) => this.overrideFrame = overrideFrame;

    static void ShowNumber(TextMesh label, int from, int to, float seconds)
    {
        if (seconds == 0)
            label.Text = to.ToString();
        else
            GlobalCoroutine.StartGlobalCoroutine(CountUpOrDown(label, from, to, seconds));
    }

    static IEnumerator CountUpOrDown(TextMesh label, int from, int to, float seconds)
    {
        for (var elapsed = 0f; elapsed <= seconds && label.IsAlive(); elapsed += label.Time.Delta)
        {
            label.Text = ((int)MathF.Floor(float.Lerp(from, to, elapsed / seconds))).ToString();
            yield return null;
        }
        if (label.IsAlive())
            label.Text = to.ToString();
    }
}
