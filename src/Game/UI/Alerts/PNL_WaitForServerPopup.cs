using Korvu.Engine.Canvases;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.UI.Alerts;

/// <summary>Covers the screen while the game waits for its server. It keeps the pointer away at once, but is seen only when the wait is long.</summary>
public sealed class PNL_WaitForServerPopup : UIPanel_Popup
{
    const double UnseenFor = 0.3;
    const float FadeTime = 0.2f;

    CanvasGroup group = null!;
    double shownAt;

    public static UIPanelReference Template => UIPanelReference.Of<PNL_WaitForServerPopup>(General_UIPanelIds.WaitForServer, static panel =>
    {
        panel.group = panel.Object.Add<CanvasGroup>();
        panel.Object.AddScrim();
        var wheel = panel.Object.AddIcon("cycle");
        wheel.Area.At(new(0.5f), new(0, 60), new(150, 150));
        wheel.Object.Add<Korvu.Utilities.SlowRotate>(rotation => rotation.direction = new(0, 0, -180));
        panel.PopupTitle = panel.Object.AddLabel(0, TypeStyle.Title);
        panel.PopupTitle.Area.At(new(0.5f), new(0, -90), new(1200, 120));
    });

    /// <summary>Comes at once, over whatever other popup there is.</summary>
    public void Show(LocID titleID)
    {
        (shownAt, group.Alpha) = (Time.RealNow, 0);
        PopupTitle!.Set(titleID);
        UIPanelService.Show(PanelId);
    }

    protected override void Update() => group.Alpha = Math.Clamp((float)(Time.RealNow - shownAt - UnseenFor) / FadeTime, 0, 1);
}
