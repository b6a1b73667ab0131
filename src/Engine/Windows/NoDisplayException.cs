/*
 * Thrown by Display.Connect and GameWindow when no window can be opened.
 */
namespace Korvu.Engine.Windows;

public sealed class NoDisplayException() : Exception("Korvu needs a display to open its window, and found none.");
