namespace Korvu.Game.UI.Widgets;

/// <summary>Shows what is made beside the game. Whoever takes pictures of a screen waits for it.</summary>
public interface ILatePicture
{
    /// <summary>Whether there is nothing to show, or all of it to see.</summary>
    bool IsPainted { get; }

    /// <summary>Whether nothing that can be seen is still to come.</summary>
    static bool AllPainted(World world) => world.FindAll<ILatePicture>().All(static picture => picture.IsPainted);
}
