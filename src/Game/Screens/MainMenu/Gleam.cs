namespace Korvu.Game.Screens.MainMenu;

/// <summary>A strip of light that moves across a button every few seconds.</summary>
sealed class Gleam : Component
{
    const float Period = 6, Duration = 0.7f;

    RectTransform light = null!;

    public static void AddTo(SceneObject buttonFace)
    {
        var clipArea = buttonFace.AddArea("Gleam");
        clipArea.Fill(12, 12, 12, 12);
        clipArea.Object.Add<ClipRect>();
        clipArea.Object.SiblingIndex = 0;
        var light = clipArea.Object.AddCustomPainting(static (canvas, area) =>
        {
            using var beam = UI.Materials.Skia.Polygon(new(area.Left + 70, area.Top), new(area.Right, area.Top),
                new(area.Right - 70, area.Bottom), new(area.Left, area.Bottom));
            UI.Materials.Skia.Fill(canvas, beam, new SkiaSharp.SKColor(255, 255, 255, 110));
        });
        clipArea.Object.Add<Gleam>(gleam => gleam.light = light.Area);
    }

    protected override void Update()
    {
        var progress = (float)(Time.Now % Period) / Duration;
        light.Object.SetActive(progress < 1);
        if (progress < 1)
            light.Place(new(0, 0.5f), new(-180 + (this.Area.Size.X + 180) * progress, 0),
                new(180, this.Area.Size.Y), new(0, 0.5f));
    }
}
