/*
 * Parses the stored profile text to read the rights in its access object, or to change the
 * developer flag there and write the text anew. Text that can't be parsed is logged and grants no
 * rights.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Logging;

namespace Grimtread.Server.Backend.Profiles;

/// <summary>Reads and writes the access group of a stored profile without touching the rest.</summary>
public static class DeveloperRights
{
    public static bool AreIn(string document) =>
        Parse(document)?["access"] is JObject access && (IsTrue(access["is_developer"]) || IsTrue(access["is_game_master"]));

    /// <summary>Returns the document with this developer flag. A damaged document is returned unchanged.</summary>
    public static string Set(string document, bool isDeveloper)
    {
        // A missing flag counts as false, so clearing it in a profile that lacks it returns the
        // same text.
        if (Parse(document) is not { } profile || IsTrue(profile["access"]?["is_developer"]) == isDeveloper)
            return document;
        if (profile["access"] is not JObject)
            profile["access"] = new JObject();
        profile["access"]!["is_developer"] = isDeveloper;
        return profile.ToString(Formatting.None);
    }

    /// <summary>
    /// Only the JSON boolean true counts; the string "true" or the number 1 doesn't.
    /// </summary>
    private static bool IsTrue(JToken? flag) => flag is JValue { Value: true };

    private static JObject? Parse(string document)
    {
        try
        {
            // Without this setting, strings that look like dates would be parsed and could be
            // written back in another form.
            using var reader = new JsonTextReader(new StringReader(document)) { DateParseHandling = DateParseHandling.None };
            return JObject.Load(reader);
        }
        catch (JsonException exception)
        {
            Log.Error("profile service :: a stored profile is not valid JSON: " + exception.Message);
            return null;
        }
    }
}
