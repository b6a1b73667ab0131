/*
 * Serves the page under /recovery/{token} on which a player sets a new password. A POST passes the
 * rate limit, then the length check, and only then uses the token; other methods just show the
 * form. Each answer is a full HTML page built by CreatePage, in the language found through the
 * token.
 */
using System.Net;
using Korvu.Server.Content;
using Korvu.Server.Web;

namespace Korvu.Server.Accounts;

public static class PasswordRecoveryPage
{
    public static void UsePasswordRecoveryPage(this WebApplication app) =>
        app.Map("/recovery", static branch => branch.Run(AnswerAsync));

    static async Task AnswerAsync(HttpContext http)
    {
        var recovery = http.RequestServices.GetRequiredService<PasswordRecovery>();
        // Map removes the matched prefix from Path, so /recovery/abc arrives as "/abc" and gives
        // the token "abc".
        var token = http.Request.Path.Value!.Trim('/');
        // Must run before the password is set, because that deletes the row through which the
        // language is found. An unknown token gets the first texts.
        var texts = await recovery.FindTextsInPlayersLanguageAsync(token);
        // Merely opening the link changes nothing, so it can be opened repeatedly before the
        // password is sent.
        if (!HttpMethods.IsPost(http.Request.Method))
        {
            await ShowAsync(http, texts, CreatePasswordForm(texts));
            return;
        }
        try
        {
            http.RequestServices.GetRequiredService<RateLimits>().RefuseTooManyAnonymousRequests(http);
            var password = (await http.Request.ReadFormAsync())["password"].ToString();
            // The length is checked first, so a password that is too short does not use up the
            // link.
            await (!Passwords.IsAcceptable(password)
                ? ShowAsync(http, texts, CreateParagraph(texts.tooShort) + CreatePasswordForm(texts),
                    StatusCodes.Status400BadRequest)
                : await recovery.TrySetPasswordAsync(token, password)
                ? ShowAsync(http, texts, CreateParagraph(texts.saved))
                : ShowAsync(http, texts, CreateParagraph(texts.tooLate), StatusCodes.Status404NotFound));
        }
        catch (CallException refusal)
        {
            // The refusal's code becomes the HTTP status, so its number must be a valid one.
            await ShowAsync(http, texts, CreateParagraph(refusal.Message), (int)refusal.Code);
        }
    }

    /// <summary>
    /// The form has no action, so the browser posts to the address that holds the token. The
    /// lengths match Passwords.IsAcceptable, which checks them again on the server.
    /// </summary>
    static string CreatePasswordForm(RecoveryTexts texts) => $"""
        <form method="post"><label>{WebUtility.HtmlEncode(texts.label)}
        <input name="password" type="password" minlength="8" maxlength="200" autocomplete="new-password"
            required autofocus></label>
        <button>{WebUtility.HtmlEncode(texts.save)}</button></form>
        """;

    static string CreateParagraph(string text) => $"<p>{WebUtility.HtmlEncode(text)}</p>";

    static Task ShowAsync(
        HttpContext http, RecoveryTexts texts, string bodyHtml, int statusCode = StatusCodes.Status200OK)
    {
        (http.Response.StatusCode, http.Response.ContentType) = (statusCode, "text/html; charset=utf-8");
        // The status and content type must be set before this, since the first write sends the
        // headers.
        return http.Response.WriteAsync(CreatePage(texts, bodyHtml));
    }

    /// <summary>
    /// Inserts bodyHtml as it is, so callers must encode any text in it. The referrer rule keeps
    /// the token in the address from reaching other sites.
    /// </summary>
    static string CreatePage(RecoveryTexts texts, string bodyHtml) => $$"""
        <!doctype html><html lang="{{texts.language}}"><meta charset="utf-8">
        <meta name="viewport" content="width=device-width">
        <meta name="referrer" content="no-referrer"><title>Korvu</title><style>
        body { font: 1.2rem system-ui; max-width: 24rem; margin: 4rem auto; padding: 0 1rem;
            color: #2b1b2e; background: #fff3dc }
        input, button { display: block; box-sizing: border-box; width: 100%; margin: 1rem 0; padding: .7rem;
            font: inherit; border: 3px solid #2b1b2e; border-radius: 1rem }
        button { background: #ffb02e; font-weight: 700 }
        </style><h1>Korvu</h1>{{bodyHtml}}</html>
        """;
}
