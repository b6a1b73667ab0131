/*
 * Collects raw button events from the X server through the given display connection. The
 * constructor subscribes to them, and each Read empties the event queue and reports whether a
 * press was among them. The held state is kept between calls, because events only tell of changes.
 * If the subscription fails, Read reports neither a press nor a held button.
 */
using System.Runtime.InteropServices;

namespace Korvu.Engine.Windows;

/// <summary>Reads the left mouse button on Linux, and notices even the shortest clicks.</summary>
sealed unsafe partial class LinuxMouse
{
    const int GenericEvent = 35, RawPress = 15, RawRelease = 16, AllPointers = 1, LeftButton = 1;

    readonly nint display;
    readonly bool isListening;
    bool isHeld;

    public LinuxMouse(nint display)
    {
        this.display = display;
        // Without this check, a missing library would make the first call into it throw.
        if (!NativeLibrary.TryLoad("libXi.so.6", out _))
            return;
        // Tells the X server that the game uses XInput 2.2. With XInput 2.0, the server would not tell the game when
        // the mouse button is released.
        var (major, minor) = (2, 2);
        if (QueryVersion(display, ref major, ref minor) != 0)
            return;
        // One bit per event type. Both bits fit into one int, whose size is passed as the length
        // of the mask.
        var eventBits = 1 << RawPress | 1 << RawRelease;
        var eventMask = new EventMask(AllPointers, sizeof(int), (nint)(&eventBits));
        // Raw events are sent to the root window, so clicks outside the game arrive too.
        // GameWindow filters these by the cursor position.
        isListening = SelectEvents(display, DefaultRootWindow(display), eventMask, count: 1) == 0;
    }

    public (bool WasPressed, bool IsHeld) Read()
    {
        var wasPressed = false;
        // 24 native words are the size of an XEvent, the largest event that XNextEvent can write.
        var eventBuffer = stackalloc nint[24];
        // XNextEvent would block if the queue were empty.
        while (isListening && CountPendingEvents(display) > 0)
        {
            NextEvent(display, eventBuffer);
            var cookie = (GenericEventCookie*)eventBuffer;
            if (cookie->Type != GenericEvent || GetEventData(display, eventBuffer) == 0)
                continue;
            if (((RawEvent*)cookie->Data)->Button == LeftButton)
            {
                // A press and a release within one frame leave isHeld false but wasPressed true.
                isHeld = cookie->InputEventType == RawPress;
                wasPressed |= isHeld;
            }
            // Data is valid only until this call, and each successful GetEventData needs one.
            FreeEventData(display, eventBuffer);
        }
        return (wasPressed, isHeld);
    }

    /// <summary>
    /// Passed to libXi as it is, so the order and types of the fields must match XIEventMask.
    /// </summary>
    readonly record struct EventMask(int Device, int Length, nint Bits);

    /// <summary>
    /// The offsets are those of 64-bit Linux, where a long and a pointer take 8 bytes. The same
    /// holds for RawEvent.
    /// </summary>
    [StructLayout(LayoutKind.Explicit)]
    struct GenericEventCookie
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(36)] public int InputEventType;
        [FieldOffset(48)] public nint Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct RawEvent
    {
        [FieldOffset(56)] public int Button;
    }

    [LibraryImport("libXi.so.6", EntryPoint = "XIQueryVersion")]
    private static partial int QueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6", EntryPoint = "XISelectEvents")]
    private static partial int SelectEvents(nint display, nint window, in EventMask masks, int count);

    [LibraryImport("libX11.so.6", EntryPoint = "XDefaultRootWindow")]
    private static partial nint DefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XPending")]
    private static partial int CountPendingEvents(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XNextEvent")]
    private static partial int NextEvent(nint display, nint* eventBuffer);

    [LibraryImport("libX11.so.6", EntryPoint = "XGetEventData")]
    private static partial int GetEventData(nint display, nint* eventBuffer);

    [LibraryImport("libX11.so.6", EntryPoint = "XFreeEventData")]
    private static partial void FreeEventData(nint display, nint* eventBuffer);
}
