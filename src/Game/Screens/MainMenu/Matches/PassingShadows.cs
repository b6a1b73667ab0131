/*
 * Moves one silhouette from right to left across its area and changes the picture before each new
 * walk. Update derives picture, position and step height from the unscaled time alone, so no
 * walking state has to be kept between frames.
 */
namespace Korvu.Game.Screens.MainMenu;

/// <summary>Shadows of characters that walk past, one after the other.</summary>
sealed class PassingShadows : Component
{
    const float SecondsPerWalk = 5, StepsPerWalk = 12;

    static readonly string[] PictureNames = ["rival", "guest", "torvik", "sailor", "wizard", "tinker"];

    ArtworkImage shadow = null!;
    /// <summary>
    /// Matches no picture, so the first Update sets the silhouette style that the artwork from
    /// OnCreate lacks.
    /// </summary>
    int pictureIndex = -1;

    protected override void OnCreate()
    {
        shadow = Object.AddPainting(new Cutout(Cutout.LoadPicture(PictureNames[0])), "Shadow");
        shadow.IsRaycastTarget = false;
    }

    protected override void Update()
    {
        // The whole part selects the picture and the fraction is the progress: 12.5 seconds give
        // 2.5, the third picture halfway.
        var pictureIndexAndProgress = (float)(Time.UnscaledNow / SecondsPerWalk % PictureNames.Length);
        if (pictureIndex != (int)pictureIndexAndProgress)
        {
            pictureIndex = (int)pictureIndexAndProgress;
            shadow.Artwork = new Cutout(Cutout.LoadPicture(PictureNames[pictureIndex]))
            {
                OutlineWidth = 0, ShadowSize = 0, SilhouetteColor = Color.Parse("#6B3550").WithAlpha(0.85f),
            };
        }
        var (walkDistance, walkProgress) = (this.Area.Size.X + 260, pictureIndexAndProgress % 1);
        // The absolute sine makes twelve hops per walk, each up to 12 high.
        var stepHeight = MathF.Abs(MathF.Sin(walkProgress * StepsPerWalk * MathF.PI)) * 12;
        shadow.Area.Place(new(1, 0), new(260 - walkDistance * walkProgress, -14 + stepHeight), new(250, 250));
    }
}
