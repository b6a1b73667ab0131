/*
 * Covers the page with a tinted area and a turning icon, and catches input while the server is
 * busy. Show and Hide switch the blocking at once and only fade the picture, and both can
 * interrupt each other.
 */
using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Social;

public sealed class UI_Social_LoadingInputBlocker : Component, IHasLoadingState
{
    CanvasGroup loadingInputCanvasGroup = null!;
    RectTransform loadingIcon = null!;
    /// <summary>
    /// The state last asked for, which can differ from what is visible during a fade.
    /// </summary>
    bool open;

    public float loadingIconSpeed { get; init; } = 200;

    public float showAnimationTime { get; init; } = 0.25f;

    /// <summary>Tests and the show command take screenshots only when this is true.</summary>
    bool IHasLoadingState.IsReady => !open;

    internal static UI_Social_LoadingInputBlocker AddTo(SceneObject parent)
    {
        var area = parent.AddArea("Blocker");
        // Negative margins let the blocker reach beyond its parent on all sides.
        area.Fill(left: -400, bottom: -200, right: -400, top: -200);
        area.Object.Add<Image>(static image => image.Color = Color.Parse("#3A2A5A").WithAlpha(0.25f));
        return area.Object.Add<UI_Social_LoadingInputBlocker>(blocker =>
        {
            blocker.loadingInputCanvasGroup = area.Object.Add<CanvasGroup>(static group => group.Alpha = 0);
            blocker.loadingIcon = area.Object.AddIcon("cycle").Area;
            blocker.loadingIcon.Place(new(0.5f), position: default, new(130), pivot: new(0.5f));
            area.Object.SetActive(false);
        });
    }

    public void Show()
    {
        loadingInputCanvasGroup.BlocksRaycasts = open = true;
        // Activated before the fade starts, because a finished Hide leaves the object inactive.
        Object.SetActive(true);
        Object.KillTweens();
        loadingInputCanvasGroup.FadeTo(alpha: 1, showAnimationTime);
    }

    public void Hide()
    {
        loadingInputCanvasGroup.BlocksRaycasts = open = false;
        Object.KillTweens();
        // Reads the field when the fade ends, so the object stays active if Show has set it to
        // true in the meantime.
        loadingInputCanvasGroup.FadeTo(alpha: 0, showAnimationTime).Then(() => Object.SetActive(open));
    }

    /// <summary>
    /// Scaled by the frame time, so the speed doesn't depend on the frame rate: 200 degrees per
    /// second turn the icon by 20 degrees in 0.1 seconds.
    /// </summary>
    protected override void Update() =>
        loadingIcon.Object.LocalAngles -= new Vector3(0, 0, loadingIconSpeed * Time.Delta);
}
