using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Engine.Tweens;
using Quorvell.Events;

namespace Korvu.Gameplay;

/// <summary>
/// A button for ending the turn, beside the table. Currently unused: <c>PNL_GameplayUI</c> has its own button.
/// </summary>
public sealed class EndTurnButton : Component, IPointerTarget
{
    const float GlowTime = 0.4f, FadeTime = 0.2f;

    public PlayerInfo? player;
    public Image shineSprite = null!, hoverSprite = null!, disabledSprite = null!;
    public bool active;

    /// <summary>Whether the button stays highlighted when the pointer leaves it.</summary>
    public bool forceHighlight;

    public static EndTurnButton? Instance { get; private set; }

    public void SetEnabled(bool enabled)
    {
        disabledSprite.Object.SetActive(!enabled);
        active = enabled;
        GameplayService.gameplayUIManager?.UpdateHighlightStates();
        if (!enabled)
            KillHighlight();
    }

    public void ForceHighlight(bool force)
    {
        forceHighlight = force;
        if (force)
            HighlightButton();
        else
            Dim();
    }

    public void HighlightButton()
    {
        if (!active)
            return;
        Fade(1, GlowTime);
        EventManager.Fire(this, new Au_MouseOverEndTurn());
    }

    public void KillHighlight()
    {
        foreach (var glow in new[] { shineSprite, hoverSprite })
        {
            glow.Object.KillTweens();
            glow.Color = glow.Color.WithAlpha(0);
        }
    }

    protected override void OnCreate() => Instance = this;

    void IPointerTarget.OnPointerEnter(in PointerEvent pointer) => HighlightButton();

    void IPointerTarget.OnPointerLeave(in PointerEvent pointer) => Dim();

    void IPointerTarget.OnPointerPress(in PointerEvent pointer)
    {
        if (!active)
            return;
        GameplayService.Instance!.gameplayController!.StopTurn(player);
        SetEnabled(false);
    }

    void Dim()
    {
        if (active && !forceHighlight)
            Fade(0, FadeTime);
    }

    void Fade(float alpha, float seconds)
    {
        foreach (var glow in new[] { shineSprite, hoverSprite })
        {
            glow.Object.KillTweens();
            glow.FadeTo(alpha, seconds);
        }
    }
}
