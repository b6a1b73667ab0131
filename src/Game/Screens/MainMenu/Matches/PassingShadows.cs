namespace Korvu.Game.Screens.MainMenu;

/// <summary>Shadows of characters that walk past, one after the other.</summary>
sealed class PassingShadows : Component
{
    const float Seconds = 5, Steps = 12;

    static readonly string[] Passers = ["rival", "guest", "torvik", "sailor", "wizard", "tinker"];

    Painting shadow = null!;
    int passer = -1;

    protected override void OnCreate()
    {
        shadow = Object.AddPainting(new Cutout(Cutout.LoadPicture(Passers[0])), "Shadow");
        shadow.RaycastTarget = false;
    }

    protected override void Update()
    {
        var time = (float)(Time.RealNow / Seconds % Passers.Length);
        if (passer != (int)time)
        {
            passer = (int)time;
            shadow.Artwork = new Cutout(Cutout.LoadPicture(Passers[passer]))
            {
                Ink = 0, Shadow = 0, Silhouette = Color.Parse("#6B3550").WithAlpha(0.85f),
            };
        }
        var (room, way) = (this.Area.Size.X + 260, time % 1);
        shadow.Area.At(new(1, 0),
            new(260 - room * way, -14 + MathF.Abs(MathF.Sin(way * Steps * MathF.PI)) * 12), new(250, 250));
    }
}
