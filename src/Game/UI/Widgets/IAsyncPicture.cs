namespace Korvu.Game.UI.Widgets;

/// <summary>A component whose picture is made in the background. Code that captures a screen waits for it.</summary>
public interface IAsyncPicture
{
    /// <summary>True if the picture is complete, or if there is nothing to show.</summary>
    bool IsPainted { get; }

    /// <summary>Whether all visible pictures are complete.</summary>
    static bool AllPainted(World world) => world.FindAll<IAsyncPicture>().All(static picture => picture.IsPainted);
}
