using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Social;

/// <summary>Blocks the friends page while a request to the server is running.</summary>
public sealed class UI_Social_LoadingInputBlocker : Component, IAsyncPicture
{
    CanvasGroup loadingInputCanvasGroup = null!;
    RectTransform loadingIcon = null!;
    bool open;

    public float loadingIconSpeed { get; init; } = 200;

    public float showAnimationTime { get; init; } = 0.25f;

    /// <summary>False while a request is running, so that screenshots wait for its result.</summary>
    bool IAsyncPicture.IsPainted => !open;

    internal static UI_Social_LoadingInputBlocker AddTo(SceneObject parent)
    {
        var area = parent.AddArea("Blocker");
        area.Fill(-400, -200, -400, -200);
        area.Object.Add<Image>(static image => image.Color = Color.Parse("#3A2A5A").WithAlpha(0.25f));
        return area.Object.Add<UI_Social_LoadingInputBlocker>(blocker =>
        {
            blocker.loadingInputCanvasGroup = area.Object.Add<CanvasGroup>(static group => group.Alpha = 0);
            blocker.loadingIcon = area.Object.AddIcon("cycle").Area;
            blocker.loadingIcon.Place(new(0.5f), default, new(130), new(0.5f));
            area.Object.SetActive(false);
        });
    }

    public void Show()
    {
        loadingInputCanvasGroup.BlocksRaycasts = open = true;
        Object.SetActive(true);
        Object.KillTweens();
        loadingInputCanvasGroup.FadeTo(1, showAnimationTime);
    }

    public void Hide()
    {
        loadingInputCanvasGroup.BlocksRaycasts = open = false;
        Object.KillTweens();
        loadingInputCanvasGroup.FadeTo(0, showAnimationTime).Then(() => Object.SetActive(open));
    }

    protected override void Update() =>
        loadingIcon.Object.LocalAngles -= new Vector3(0, 0, loadingIconSpeed * Time.Delta);
}
