/*
 * Downloads a spreadsheet as tab-separated text. FetchSpreadsheet creates the stream, starts Fetch
 * as a routine on the owning component and returns at once, while Status is normally still
 * Running. Fetch later sets the status and contents and then calls the callback. If the owner is
 * destroyed before that, Status stays Running and the callback is never called.
 */
using Quorvell.Async;

namespace Korvu.Game.DebugMenu;

/// <summary>Currently unused.</summary>
public sealed class GoogleSpreadsheetStream
{
    readonly ResultCallback? onFetchEnded;

    GoogleSpreadsheetStream(string documentId, string sheetId, ResultCallback? onFetchEnded) =>
        (DocumentID, SheetID, this.onFetchEnded) = (documentId, sheetId, onFetchEnded);

    public delegate void ResultCallback(GoogleSpreadsheetStream _stream, FetchStatus _status);

    public enum FetchStatus { Running = 0, Failed = 1, Success = 2 }

    /// <summary>The base address of the documents, such as "https://example.org/spreadsheets/d/".</summary>
    public static string? Service { get; set; } = System.Environment.GetEnvironmentVariable("KORVU_SPREADSHEETS");

    public FetchStatus Status { get; private set; }

    public string DocumentID { get; }

    public string SheetID { get; }

    public string DocumentContents { get; private set; } = "";

    /// <summary>
    /// A sheet ID of "7" adds "&amp;gid=7"; an empty one leaves the parameter out.
    /// </summary>
    public string FullURL => $"{Service}{DocumentID}/export?format=tsv{(SheetID == "" ? "" : "&gid=" + SheetID)}";

    /// <summary>The download ends early if <paramref name="owningScript"/> is destroyed.</summary>
    public static GoogleSpreadsheetStream FetchSpreadsheet(
        string _spreadsheetDocId, Component? owningScript, ResultCallback? _onFetchEnded = null, string _sheetId = "")
    {
        // A destroyed owner is refused like a null one, as it couldn't run the routine.
        if (!owningScript.IsAlive())
            throw new ArgumentNullException(
                nameof(owningScript),
                "FetchSpreadsheet Invoked. However, you CANNOT have the owningScript be NULL. This is a critical item");
        var stream = new GoogleSpreadsheetStream(_spreadsheetDocId, _sheetId, _onFetchEnded);
        owningScript.StartRoutine(stream.Fetch());
        return stream;
    }

    /// <summary>
    /// Quotes are removed only at the ends, backslashes everywhere. "Hi&lt;c&gt;
    /// you&lt;br&gt;there" becomes "Hi, you", a line break and "there".
    /// </summary>
    public static string DecodeHTMLChars(string _value) =>
        _value.Trim('"').Replace("\\", "").Replace("<br>", "\n").Replace("<c>", ",");

    IEnumerator Fetch()
    {
        var request = AsyncWebRequest.SendRequest<string>(AsyncWebRequest.ServerRequestType.GET, FullURL);
        yield return request;
        if (request.HadError)
            Log.Error($"Failed to communicate with \"{FullURL}\"... Error returned as {request.Error}");
        (Status, DocumentContents) = request.HadError ? (FetchStatus.Failed, "")
            : (FetchStatus.Success, request.Result!);
        // Comes last, so that the callback can already read the final Status and DocumentContents
        // from the stream; after a failure the contents are empty.
        onFetchEnded?.Invoke(this, Status);
    }
}
