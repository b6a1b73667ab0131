namespace Korvu.Game.Screens.MainMenu;

/// <summary>Shadows of characters that walk past, one after the other.</summary>
sealed class PassingShadows : Component
{
    const float SecondsPerCharacter = 5, StepsPerCharacter = 12;

    static readonly string[] Characters = ["rival", "guest", "torvik", "sailor", "wizard", "tinker"];

    Painting shadow = null!;
    int characterIndex = -1;

    protected override void OnCreate()
    {
        shadow = Object.AddPainting(new Cutout(Cutout.LoadPicture(Characters[0])), "Shadow");
        shadow.IsRaycastTarget = false;
    }

    protected override void Update()
    {
        var completedWalks = (float)(Time.RealNow / SecondsPerCharacter % Characters.Length);
        if (characterIndex != (int)completedWalks)
        {
            characterIndex = (int)completedWalks;
            shadow.Artwork = new Cutout(Cutout.LoadPicture(Characters[characterIndex]))
            {
                OutlineWidth = 0, ShadowSize = 0, SilhouetteColor = Color.Parse("#6B3550").WithAlpha(0.85f),
            };
        }
        var (distance, progress) = (this.Area.Size.X + 260, completedWalks % 1);
        shadow.Area.Place(new(1, 0),
            new(260 - distance * progress, -14 + MathF.Abs(MathF.Sin(progress * StepsPerCharacter * MathF.PI)) * 12),
            new(250, 250));
    }
}
