using Korvu.Engine.Text;
using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>A fighter on the board, with numbers that count up and down and a badge for each keyword.</summary>
public sealed class CardRenderBoard : CardRender
{
    public Image attackIcon = null!, healthIcon = null!, triggerIcon = null!;
    public TextMesh attackText = null!, healthText = null!;
    public BoardStatChangeController statChangeController = null!;

    /// <summary>Shows how much life the fighter has just lost or gained, in front of the smoke of an attack.</summary>
    internal Canvas StatChangeCanvas = null!;

    /// <summary>While this canvas is enabled, the numbers and badges are drawn in front of other fighters.</summary>
    internal Canvas NumberCanvas = null!;

    public RectTransform passiveBadges = null!;
    public SceneObject? highlightBoard;

    /// <summary>The glows around the fighter. The first glow shows that the fighter can act.</summary>
    internal RawImage[] Glows = [];

    internal Material? ShadowMaterial;

    internal SceneObject ChoosingTargetGlow = null!, PossibleTargetGlow = null!, ChosenTargetGlow = null!;

    /// <summary>
    /// The horizontal positions of attack and life, in card widths from the middle. The offsets apply when the icon
    /// of a trigger is between the two numbers, and the init values when there is none.
    /// </summary>
    public float attackOffset = -0.45f, attackInit = -0.35f, lifeOffset = 0.45f, lifeInit = 0.35f;

    public OverrideFrame overrideFrame = OverrideFrame.None;

    int previousLife, previousAttack;

    public override async Task RenderCard(UI_CardData cardData)
    {
        await base.RenderCard(cardData);
        (attackIcon.Sprite, healthIcon.Sprite) = (Badges.Attack(IsCardGold()), Badges.Life(IsCardGold()));
        if (await Picture.Show(cardData.Card.currentId, cardData, IsCardGold(), renderType, quality, overrideFrame))
            front.SetActive(true);
        var glowTexture = await CardRenderer.Instance.LoadGlow(cardData.Card.currentId, overrideFrame);
        foreach (var glow in Glows)
            glow.Texture = glowTexture;
        ShadowMaterial?.MainTexture = glowTexture;
    }

    public override void SetLife(int amount, bool displayStatChange, float lerpTime)
    {
        CountTo(healthText, previousLife, amount, lerpTime);
        if (displayStatChange && previousLife != 0 && amount != previousLife)
            statChangeController.SetHealth(amount - previousLife);
        previousLife = amount;
    }

    public override void SetAttack(int amount, float lerpTime)
    {
        CountTo(attackText, previousAttack, amount, lerpTime);
        previousAttack = amount;
    }

    public override void UpdatePassives(List<CardPassivesEnum> passives)
    {
        foreach (var badge in passiveBadges.Object.Children)
            badge.SetActive(false);
        var keywords = passives.Where(Badges.HasBadge).Distinct().ToList();
        for (var i = 0; i < keywords.Count; i++)
        {
            var badge = i < passiveBadges.Object.Children.Count
                ? passiveBadges.Object.Children[i].Get<Image>()!
                : new SceneObject("Badge", passiveBadges.Object).Add<Image>();
            badge.Sprite = Badges.Keyword(keywords[i], IsCardGold());
            // The badges are directly above the attack, so that they do not seem to belong to the next fighter.
            badge.RectTransform.Place(new Vector2(0.5f), new Vector2(-110, 80 + i * 86), badge.Sprite.Size, new(0.5f));
            badge.Object.SetActive(true);
        }
    }

    public override void UpdateTriggers(List<string> triggers)
    {
        triggerIcon.Enabled = triggers.Count > 0;
        if (triggerIcon.Enabled)
            triggerIcon.Sprite = Badges.Trigger(triggers[^1]);
        var (attack, life) = triggerIcon.Enabled ? (attackOffset, lifeOffset) : (attackInit, lifeInit);
        Move(attackIcon, attack);
        Move(attackText, attack);
        Move(healthIcon, life);
        Move(healthText, life);

        static void Move(Graphic part, float x) =>
            part.RectTransform.AnchoredPosition =
                part.RectTransform.AnchoredPosition with { X = x * BoardFaceLayout.Width };
    }

    public override void EnableHighlight(bool active) => highlightBoard?.SetActive(active);

    public override void SetOverrideFrame(OverrideFrame overrideFrame) => this.overrideFrame = overrideFrame;

    static void CountTo(TextMesh label, int from, int to, float seconds)
    {
        if (seconds == 0)
            label.Text = to.ToString();
        else
            GlobalCoroutine.StartGlobalCoroutine(Count(label, from, to, seconds));
    }

    static IEnumerator Count(TextMesh label, int from, int to, float seconds)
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
